import { useSyncExternalStore } from 'react';
import { type AlertButton, type AlertOptions, type AlertType, Modal, Pressable, StyleSheet, View } from 'react-native';
import { Colors } from '#/app/theme';
import { Text, TouchableOpacity } from '#/components/Text';
import { useFontStyle } from '#/components/useFontStyle';

interface WaitingAlert {
  id: number;
  title: string;
  message?: string;
  buttons: AlertButton[];
  cancelable: boolean;
}

let waiting: WaitingAlert[] = [];
let lastId = 0;
const listeners = new Set<() => void>();

function changeWaiting(next: WaitingAlert[]) {
  waiting = next;
  for (const listener of listeners) listener();
}

/**
 * Drawn by the app itself, one alert after the other in the order of the calls. The framework's own shows nothing in a
 * browser; Android's goes unanswered when another one comes, and never shows when the app is in the background.
 */
export function showAlert(
  title: string,
  message?: string,
  buttons?: AlertButton[],
  options?: AlertOptions,
  _type?: AlertType,
) {
  lastId += 1;
  changeWaiting([
    ...waiting,
    {
      id: lastId,
      title,
      message,
      buttons: buttons?.length ? buttons : [{ text: 'OK' }],
      cancelable: options?.cancelable ?? false,
    },
  ]);
}

const subscribe = (listener: () => void) => {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
};

export function AlertHost() {
  const [alert] = useSyncExternalStore(subscribe, () => waiting);
  const { f16, f18 } = useFontStyle();
  if (!alert) return null;

  const answer = (onPress?: () => void) => {
    changeWaiting(waiting.filter(({ id }) => id !== alert.id));
    onPress?.();
  };
  const dismiss = () => {
    if (alert.cancelable) answer();
  };
  const sideBySide = alert.buttons.length === 2;

  return (
    <Modal key={alert.id} visible transparent animationType="none" onRequestClose={dismiss}>
      <View style={styles.backdrop}>
        <Pressable accessible={false} style={StyleSheet.absoluteFill} onPress={dismiss} />
        <View style={styles.card} role="alertdialog" aria-label={alert.title}>
          <Text style={[styles.title, f18]}>{alert.title}</Text>
          {alert.message ? <Text style={[styles.message, f16]}>{alert.message}</Text> : null}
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
    </Modal>
  );
}

const styles = StyleSheet.create({
  backdrop: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgba(0,0,0,0.4)' },
  card: { width: 290, borderRadius: 14, backgroundColor: '#F7F7F7', paddingTop: 20, overflow: 'hidden' },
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
  },
  half: { flex: 1 },
  label: { color: Colors.mainColor, textAlign: 'center' },
  strong: { fontWeight: '600' },
});
