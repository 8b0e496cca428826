import { StyleSheet, View } from 'react-native';
import { closeAlert, useWaitingAlert } from '#/platform/alert';
import { ScrollingContent } from '../layout/ScrollingContent';
import { Text, TouchableOpacity } from '../Text';
import { Colors } from '../theme/theme';
import { useFontStyle } from '../theme/useFontStyle';
import { Backdrop } from './Backdrop';
import { SafeModal } from './SafeModal';

/** Draws the oldest waiting alert, where the phone doesn't do that by itself. */
export function AlertHost() {
  const alert = useWaitingAlert();
  const { f16, f18 } = useFontStyle();
  if (!alert) return null;

  const answer = (onPress?: () => void) => {
    closeAlert(alert.id);
    onPress?.();
  };
  const dismiss = () => {
    if (alert.cancelable) answer();
  };
  const sideBySide = alert.buttons.length === 2;

  return (
    <SafeModal key={alert.id} isAlert transparent animationType="none" onRequestClose={dismiss}>
      <View style={styles.backdrop}>
        <Backdrop onPress={dismiss} />
        <View style={styles.card} role="alertdialog" aria-label={alert.title}>
          <ScrollingContent>
            <Text role="heading" style={[styles.title, f18]}>
              {alert.title}
            </Text>
            {alert.message ? <Text style={[styles.message, f16]}>{alert.message}</Text> : null}
          </ScrollingContent>
          <View style={[styles.buttons, sideBySide && styles.row]}>
            {alert.buttons.map(({ text, onPress, style }) => (
              <TouchableOpacity
                key={text}
                role="button"
                style={[styles.button, sideBySide && styles.half]}
                onPress={() => answer(onPress)}
              >
                <Text style={[styles.label, f18, style !== 'cancel' && styles.strong]}>{text}</Text>
              </TouchableOpacity>
            ))}
          </View>
        </View>
      </View>
    </SafeModal>
  );
}

const styles = StyleSheet.create({
  backdrop: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgba(0,0,0,0.4)' },
  card: {
    width: 290,
    maxHeight: '92%',
    borderRadius: 14,
    backgroundColor: '#F7F7F7',
    paddingTop: 20,
    overflow: 'hidden',
  },
  title: { fontWeight: '700', textAlign: 'center', paddingHorizontal: 16 },
  message: { textAlign: 'center', paddingHorizontal: 16, paddingTop: 6, color: '#333' },
  buttons: { marginTop: 18 },
  row: { flexDirection: 'row' },
  button: {
    borderTopWidth: StyleSheet.hairlineWidth,
    borderColor: '#BBB',
    paddingVertical: 12,
    paddingHorizontal: 8,
    alignItems: 'center',
    justifyContent: 'center',
  },
  half: { flex: 1 },
  label: { color: Colors.mainText, textAlign: 'center' },
  strong: { fontWeight: '600' },
});
