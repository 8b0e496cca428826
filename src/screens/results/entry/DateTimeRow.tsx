import { StyleSheet, View } from 'react-native';
import { CustomListRow } from '#/components/CustomListRow';
import { Icon } from '#/components/icons/Icon';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { dayjs } from '#/i18n/dates';

/** When the reading was taken; a tap changes it. */
export function DateTimeRow({ time, onPress }: { time: Date; onPress: () => void }) {
  const { f18 } = useFontStyle();
  const part = (icon: string, format: string) => (
    <View style={styles.part}>
      <Icon name={icon} size={22} color={Colors.mainColor} />
      <Text style={[styles.text, f18]}>{dayjs(time).format(format)}</Text>
    </View>
  );
  return (
    <CustomListRow onPress={onPress} containerStyle={styles.row}>
      <View style={styles.parts}>
        {part('date-icon', 'L')}
        {part('time-icon', 'LT')}
      </View>
    </CustomListRow>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 60, borderColor: Colors.background },
  parts: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: 16 },
  part: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  text: { color: Colors.text },
});
