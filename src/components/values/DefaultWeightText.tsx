import type { TextProps } from 'react-native';
import { Text } from '../Text';

export const DefaultWeightText = ({ style, ...props }: TextProps) => (
  <Text {...props} style={[{ fontWeight: '400' }, style]} />
);
