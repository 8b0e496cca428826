import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

/** Always exists as a native view of its own. */
export const NonCollapsableView = ({ style, children }: { style?: StyleProp<ViewStyle>; children?: ReactNode }) => (
  <View collapsable={false} style={style}>
    {children}
  </View>
);
