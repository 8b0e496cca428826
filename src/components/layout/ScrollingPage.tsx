import { StyleSheet } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { KeyboardSpacer } from '../inputs/KeyboardSpacer';
import { ScrollingContent, type ScrollingContentProps } from './ScrollingContent';

/** A white page that scrolls. It ends above the phone's own buttons, and above its keyboard. */
export const ScrollingPage = ({ style, ...content }: ScrollingContentProps) => (
  <SafeAreaView edges={['bottom']} style={[styles.page, style]}>
    <ScrollingContent {...content} style={styles.content} />
    <KeyboardSpacer />
  </SafeAreaView>
);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: 'white' },
  content: { flex: 1 },
});
