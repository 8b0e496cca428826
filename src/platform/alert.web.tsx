import { useSyncExternalStore } from 'react';
import { Modal, StyleSheet, View } from 'react-native';
import { Colors } from '#/app/theme';
import { Text, TouchableOpacity } from '#/components/Text';
import type { AlertButton, AlertOptions, AlertType } from './alert';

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

/** The framework's alert shows nothing in a browser: these are shown one after the other, in the order of the calls. */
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
  if (!alert) return null;

  const answer = (onPress?: () => void) => {
    changeWaiting(waiting.filter(({ id }) => id !== alert.id));
    onPress?.();
  };
  const dismiss = () => alert.cancelable && answer();
  const sideBySide = alert.buttons.length === 2;

  return (
    <Modal key={alert.id} visible transparent animationType="none" onRequestClose={dismiss}>
      <View style={styles.backdrop}>
        <View style={StyleSheet.absoluteFill} onPointerUp={dismiss} />
        <View style={styles.card} role="alertdialog" aria-label={alert.title}>
          <Text style={styles.title}>{alert.title}</Text>
          {alert.message ? <Text style={styles.message}>{alert.message}</Text> : null}
          <View style={[styles.buttons, sideBySide && styles.row]}>
            {alert.buttons.map(({ text, onPress, style }) => (
              <TouchableOpacity
                key={text}
                role="button"
                style={[styles.button, sideBySide && styles.half]}
                onPress={() => answer(onPress)}
              >
                <Text style={[styles.label, style !== 'cancel' && styles.strong]}>{text}</Text>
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
  title: { fontSize: 18, lineHeight: 24, fontWeight: '700', textAlign: 'center', paddingHorizontal: 16 },
  message: { fontSize: 15, lineHeight: 21, textAlign: 'center', paddingHorizontal: 16, paddingTop: 6, color: '#333' },
  buttons: { marginTop: 18 },
  row: { flexDirection: 'row' },
  button: { borderTopWidth: StyleSheet.hairlineWidth, borderColor: '#BBB', paddingVertical: 12, alignItems: 'center' },
  half: { flex: 1 },
  label: { fontSize: 17, lineHeight: 22, color: Colors.mainColor },
  strong: { fontWeight: '600' },
});
