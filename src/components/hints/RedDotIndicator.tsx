import { StyleSheet, View } from 'react-native';

/** Only an exact false hides it. */
export const RedDotIndicator = ({ show }: { show?: unknown }) => (show === false ? null : <View style={styles.dot} />);

const styles = StyleSheet.create({
  dot: { width: 10, height: 10, borderRadius: 5, backgroundColor: '#E02020' },
});
