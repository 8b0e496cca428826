import { StyleSheet, View } from 'react-native';
import { FittedText } from '#/components/FittedText';
import { Icon } from '#/components/icons/Icon';
import { Text, TouchableOpacity } from '#/components/Text';
import { testTag } from '#/components/testTag';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { useIsCramped } from '#/components/theme/useIsCramped';
import { t } from '#/i18n/translator';
import { useAppState } from '#/store/useStore';
import type { VitalGroupName } from '#/vitals/measurementRecord';

const LOOKS: Record<VitalGroupName, { icon: string; color: string; title: string }> = {
  BP: { icon: 'icon_BP_Color', color: '#3f79ba', title: 'Blood Pressure' },
  BG: { icon: 'icon_BG_Color', color: '#f29388', title: 'Blood Sugar' },
  HS: { icon: 'icon_Weight_Color', color: '#40beb6', title: 'Weight' },
  PO: { icon: 'icon_BO_Color', color: '#8f65a8', title: 'Blood Oxygen' },
  TM: { icon: 'icon_Temp_Color', color: '#ed9746', title: 'Temperature' },
  AM: { icon: 'iconexercise_navy', color: '#8f65a8', title: 'Activity' },
  CGM: { icon: 'iconexercise_navy', color: '#8f65a8', title: 'CGM' },
};

const LONG_PRESS = 2000;

interface VitalStartButtonProps {
  vitalGroup: VitalGroupName;
  /** Of the round button. */
  diameter: number;
  /** The one in front. */
  active: boolean;
  hideStartButton: boolean;
  onPressStart: () => void;
}

export function VitalStartButton(props: VitalStartButtonProps) {
  const { vitalGroup, diameter, active, hideStartButton, onPressStart } = props;
  const customized = useAppState((state) => state.functionality.customized);
  const { f20, f22 } = useFontStyle();
  const { icon, color, title } = LOOKS[vitalGroup];
  // Large words leave less room around them inside the disc.
  const large = useIsCramped() ? { icon: 44, gap: 4, padding: 16 } : { icon: 60, gap: 12, padding: 28 };
  const pill = customized ? { height: f20.fontSize + 20, paddingHorizontal: large.padding } : styles.standardPill;

  return (
    <TouchableOpacity
      {...testTag(`HOME_START_${vitalGroup}`, t(title))}
      role="button"
      onPress={onPressStart}
      onLongPress={onPressStart}
      delayLongPress={LONG_PRESS}
      style={[styles.button, { width: diameter, height: diameter, borderRadius: diameter / 2 }]}
    >
      {vitalGroup === 'CGM' && !customized ? (
        <SensorBrand />
      ) : (
        <Icon name={icon} size={customized ? large.icon : 40} color={active ? color : Colors.disabledColor} />
      )}
      <View style={customized ? [styles.title, { marginVertical: large.gap }] : styles.standardTitle}>
        <FittedText
          numberOfLines={customized ? 1 : 2}
          font={customized ? f22 : styles.standardText}
          style={styles.titleText}
        >
          {t(title)}
        </FittedText>
      </View>
      {!hideStartButton && (
        <View style={[styles.pill, pill, { backgroundColor: active ? Colors.mainColor : Colors.disabledColor }]}>
          <Text style={[styles.pillText, customized && f20]}>{t('Start')}</Text>
        </View>
      )}
    </TouchableOpacity>
  );
}

function SensorBrand() {
  const cgmStatus = useAppState((state) => state.functionality.cgmStatus);
  if (!cgmStatus) return null;
  return (
    <View style={styles.brand}>
      <Text style={styles.brandText}>{cgmStatus.cgmBrand === 'DEXCOM' ? 'Dexcom' : 'FreeStyle'}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  button: { alignItems: 'center', justifyContent: 'center', backgroundColor: 'white' },
  title: { alignSelf: 'stretch', paddingHorizontal: 20 },
  titleText: { color: Colors.title, fontWeight: 'bold', textAlign: 'center' },
  standardTitle: { alignSelf: 'stretch', justifyContent: 'center', height: 56, paddingHorizontal: 16 },
  standardText: { fontSize: 20, lineHeight: 24 },
  pill: { marginTop: 2, alignItems: 'center', justifyContent: 'center', borderRadius: 100 },
  standardPill: { minWidth: 90, height: 32, paddingHorizontal: 12 },
  pillText: { color: 'white', fontSize: 16, lineHeight: 22, fontWeight: 'bold' },
  brand: { alignItems: 'center', justifyContent: 'center', width: 100, height: 40 },
  brandText: { color: '#4A5056', fontSize: 18, fontWeight: 'bold' },
});
