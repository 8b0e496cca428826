import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { ScrollingContent } from '../layout/ScrollingContent';
import { DefaultStyles } from '../theme/theme';

/** The grey card of a message or a question. On a low screen its words scroll over the buttons. */
export const SystemDialog = ({ buttons, children }: { buttons: ReactNode; children: ReactNode }) => (
  <View style={[DefaultStyles.errorMessageModalContainer, styles.card]}>
    <ScrollingContent style={styles.grows} contentContainerStyle={styles.texts}>
      {children}
    </ScrollingContent>
    <View style={styles.buttons}>{buttons}</View>
  </View>
);

const styles = StyleSheet.create({
  card: { maxHeight: '92%' },
  grows: { flexGrow: 1 },
  texts: { flexGrow: 1, justifyContent: 'center', paddingHorizontal: 16, paddingVertical: 20 },
  buttons: { width: '100%' },
});
