import { StyleSheet, View } from 'react-native';
import { Icon } from '#/components/icons/Icon';
import { Text } from '#/components/Text';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { dayjs } from '#/i18n/dates';

const GREY = 'rgb(130,137,144)';

const Part = ({ icon, text }: { icon: string; text: string }) => {
  const { f18, f20 } = useFontStyle();
  return (
    <View style={styles.part}>
      <Icon name={icon} size={f20.fontSize} color={GREY} />
      <Text style={[styles.text, f18]}>{text}</Text>
    </View>
  );
};

/** When a reading was taken. */
export function DateTimeRow({ measuredAt }: { measuredAt: number }) {
  const moment = dayjs(measuredAt);
  return (
    <View style={styles.row}>
      <Part icon="date-icon" text={moment.format('L')} />
      <Part icon="time-icon" text={moment.format('LT')} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', gap: 12, paddingHorizontal: 20 },
  part: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  text: { color: '#4A5056' },
});
