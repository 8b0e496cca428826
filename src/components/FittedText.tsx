import { useState } from 'react';
import type { TextProps } from 'react-native';
import { Text } from './Text';
import { fitLines } from './theme/fitText';
import type { FontStyle } from './theme/fontStyles';

interface FittedTextProps extends TextProps {
  font: FontStyle['f16'];
  children: string;
}

/**
 * Shrinks where a word would break, or `numberOfLines` would cut it off. Its place must give it its width: one that is
 * as wide as its words would shrink on and on.
 */
export function FittedText({ font, style, ...props }: FittedTextProps) {
  const [width, setWidth] = useState(0);
  return (
    <Text
      {...props}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      style={[
        { alignSelf: 'stretch', minWidth: 0 },
        width ? fitLines(props.children, font, width, props.numberOfLines) : font,
        style,
      ]}
    />
  );
}
