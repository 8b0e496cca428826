import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Spinner } from './Spinner';

interface LoadingOverlayProps {
  loading?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** Covers its content while that loads; the layer takes the touches. */
export const LoadingOverlay = ({ loading, containerStyle, style, children }: LoadingOverlayProps) => (
  <View style={[styles.container, containerStyle]}>
    {children}
    {loading && (
      <View style={[styles.layer, style]}>
        <Spinner size="large" color="white" />
      </View>
    )}
  </View>
);

const styles = StyleSheet.create({
  container: { flex: 1 },
  layer: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0,0,0,0.4)',
  },
});
