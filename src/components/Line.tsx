import { type ColorValue, View } from 'react-native';

interface LineProps {
  backgroundColor?: ColorValue;
  height?: number;
  paddingLeft?: number;
  paddingRight?: number;
  lineColor?: ColorValue;
}

export const Line = ({ backgroundColor, height, paddingLeft, paddingRight, lineColor }: LineProps) => (
  <View style={{ height, backgroundColor, paddingLeft, paddingRight }}>
    <View style={{ flex: 1, backgroundColor: lineColor }} />
  </View>
);
