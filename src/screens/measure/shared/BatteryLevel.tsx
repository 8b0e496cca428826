import { StyleSheet, View } from 'react-native';
import Svg, { Rect } from 'react-native-svg';
import { Icon } from '#/components/icons/Icon';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';

const CHARGING = 255;
const INK = Colors.text;

/** The picture shows one of five fillings, by the level at which the next one begins. */
const FILLINGS = [
  { below: 20, filling: 20, color: '#E5484D' },
  { below: 40, filling: 40, color: '#F0A020' },
  { below: 65, filling: 60, color: '#2BA860' },
  { below: 90, filling: 80, color: '#2BA860' },
  { below: Number.POSITIVE_INFINITY, filling: 100, color: '#2BA860' },
];

function BatteryPicture({ level }: { level: number }) {
  const { filling, color } = FILLINGS.find(({ below }) => level < below) ?? FILLINGS[0];
  return (
    <Svg testID={`level${filling}`} width={30} height={16} viewBox="0 0 30 16">
      <Rect x={1} y={1} width={25} height={14} rx={3} fill="none" stroke={INK} strokeWidth={2} />
      <Rect x={27.5} y={5} width={2.5} height={6} rx={1} fill={INK} />
      <Rect x={3.5} y={3.5} width={filling / 5} height={9} rx={1} fill={color} />
    </Svg>
  );
}

/** In percent; 255 stands for a device on the charger, and 0 for a level not known yet. */
export function BatteryLevel({ batteryLevel }: { batteryLevel: number }) {
  const { f16 } = useFontStyle();
  if (batteryLevel <= 0) return null;
  const charging = batteryLevel === CHARGING;
  return (
    <View style={styles.row}>
      <Text style={[styles.label, f16]}>
        {t('Battery:')}
        {!charging && `${batteryLevel}%`}
      </Text>
      {charging ? <Icon name="battery-charging" size={30} color={INK} /> : <BatteryPicture level={batteryLevel} />}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8, marginTop: 10 },
  label: { color: INK },
});
