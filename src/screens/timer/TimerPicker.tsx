import { StyleSheet, View } from 'react-native';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { Icon } from '#/components/icons/Icon';
import type { useInput } from '#/components/inputs/useInput';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { setTimer } from '#/features/home/notificationsSlice';
import { t } from '#/i18n/translator';

/** All in minutes. */
export const USUAL_TIME = 120;
const LONGEST_TIME = 510;

export const startTimer = (minutes: number) => setTimer(Math.floor(minutes / 60), minutes % 60, '');

interface TimerPickerProps {
  time: ReturnType<typeof useInput<number>>;
}

/** From 00:00 to 08:30, in hours and half hours. */
export function TimerPicker({ time: [minutes, setMinutes, latest] }: TimerPickerProps) {
  const { f14, f18 } = useFontStyle();
  const isFirstTap = useLeadingEdge(100);

  const isPossible = (time: number) => time >= 0 && time <= LONGEST_TIME;
  const change = (step: number) => {
    if (isFirstTap(String(step)) && isPossible(latest() + step)) setMinutes(latest() + step);
  };
  const stepButton = (title: string, step: number) => {
    const disabled = !isPossible(minutes + step);
    return (
      <TouchableOpacity
        role="button"
        aria-label={`${t(title)} ${step > 0 ? '+' : '−'}`}
        disabled={disabled}
        onPress={() => change(step)}
      >
        <Icon
          name={step > 0 ? 'ButtonAdd' : 'ButtonMinus'}
          size={44}
          color={disabled ? Colors.disabledColor : Colors.mainColor}
        />
      </TouchableOpacity>
    );
  };
  const column = (title: string, note: string, value: number, step: number) => (
    <View style={styles.column}>
      <Text style={[styles.title, f18]}>{t(title)}</Text>
      <Text style={[styles.note, f14]}>{t(note)}</Text>
      {stepButton(title, step)}
      <Text style={styles.digits}>{String(value).padStart(2, '0')}</Text>
      {stepButton(title, -step)}
    </View>
  );

  return (
    <View testID="timerPicker" style={styles.picker}>
      {column('Hours', '(0-8 hrs)', Math.floor(minutes / 60), 60)}
      <Text style={[styles.digits, styles.colon]}>:</Text>
      {column('Minutes', '(0 or 30 mins)', minutes % 60, 30)}
    </View>
  );
}

const styles = StyleSheet.create({
  picker: { alignSelf: 'stretch', flexDirection: 'row' },
  column: { flex: 1, alignItems: 'center' },
  title: { color: Colors.text, fontWeight: 'bold' },
  note: { flexGrow: 1, marginBottom: 10, color: Colors.secondaryText, textAlign: 'center' },
  digits: { color: Colors.text, fontSize: 34, lineHeight: 56, fontWeight: 'bold' },
  colon: { alignSelf: 'flex-end', marginBottom: 46 },
});
