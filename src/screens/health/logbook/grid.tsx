import { StyleSheet, View } from 'react-native';
import { Text } from '#/components/Text';
import { t, translator } from '#/i18n/translator';

export const GRID_LINE = 'rgb(204, 204, 204)';
export const MISSED = { ground: 'rgb(229,229,229)', ink: 'rgb(170,170,170)', text: '--' };

const HEADER_HEIGHT = 80;
const MEALS = ['Breakfast', 'Lunch', 'Dinner'];
const NIGHT = ['Logbook-Bed-time', 'Logbook-Over-night'];

interface HeaderProps {
  gridBoxWidth: number;
  dateWidth: number;
}

/** Names the eight periods of the day. The grid has no room for the patient's own text size. */
export function LogbookScheduleHeader({ gridBoxWidth: width, dateWidth }: HeaderProps) {
  const small = Math.min(12, (translator.locale === 'es' ? 0.24 : 0.33) * width);
  const label = (key: string, fontSize = small) => <Text style={[styles.label, { fontSize }]}>{t(key)}</Text>;
  return (
    <View style={styles.header}>
      <View style={[gridStyles.box, { width: dateWidth }]} />
      {MEALS.map((meal) => (
        <View key={meal} style={{ width: 2 * width }}>
          <View style={[gridStyles.box, styles.half]}>{label(meal, 12)}</View>
          <View style={[gridStyles.row, styles.half]}>
            <View style={[gridStyles.box, { width }]}>{label('Pre')}</View>
            <View style={[gridStyles.box, { width }]}>{label('Post')}</View>
          </View>
        </View>
      ))}
      {NIGHT.map((key) => (
        <View key={key} style={[gridStyles.box, { width }]}>
          {label(key)}
        </View>
      ))}
    </View>
  );
}

export const DateBox = ({ date, width }: { date: string; width: number }) => (
  <View style={[gridStyles.box, styles.ground, { width }]}>
    <Text numberOfLines={1} style={[styles.label, { fontSize: Math.min(12, width / 5) }]}>
      {date}
    </Text>
  </View>
);

export const gridStyles = StyleSheet.create({
  row: { flexDirection: 'row' },
  box: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRightWidth: 1,
    borderBottomWidth: 1,
    borderColor: GRID_LINE,
  },
  value: { color: 'white', fontSize: 15, fontWeight: 'bold' },
  missed: { color: MISSED.ink, fontSize: 15 },
});

const ground = { backgroundColor: 'rgb(248, 248, 248)' };

const styles = StyleSheet.create({
  header: { ...ground, flexDirection: 'row', height: HEADER_HEIGHT, borderTopWidth: 1, borderColor: GRID_LINE },
  ground,
  half: { flex: 1 },
  label: { color: 'rgb(86, 86, 86)', textAlign: 'center' },
});
