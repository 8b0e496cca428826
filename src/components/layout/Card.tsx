import { StyleSheet, View, type ViewProps } from 'react-native';
import { TouchableOpacity } from '../Text';

/** A white card on a page's grey ground; with `onPress` all of it is a button. */
export function Card({ onPress, style, ...props }: ViewProps & { onPress?: () => void }) {
  if (!onPress) return <View {...props} style={[styles.card, style]} />;
  const { children, testID, 'aria-label': label, accessibilityLabel } = props;
  return (
    <TouchableOpacity
      role="button"
      testID={testID}
      aria-label={label ?? accessibilityLabel}
      onPress={() => onPress()}
      style={[styles.card, style]}
    >
      {children}
    </TouchableOpacity>
  );
}

const styles = StyleSheet.create({
  card: { padding: 16, borderRadius: 12, backgroundColor: 'white', boxShadow: '0 1px 4px rgba(0,0,0,0.1)' },
});
