import { StyleSheet } from 'react-native';
import { Text } from '../Text';

/** Of a dialogue that shows none: only screen readers tell it. */
export const SpokenTitle = ({ children }: { children: string }) => (
  <Text role="heading" numberOfLines={1} style={styles.title}>
    {children}
  </Text>
);

// Phones pass by what has no size, or no opacity.
const styles = StyleSheet.create({
  title: { position: 'absolute', top: 0, left: 0, right: 0, height: 1, color: 'transparent', pointerEvents: 'none' },
});
