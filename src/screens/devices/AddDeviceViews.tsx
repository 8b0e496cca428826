import { StyleSheet, View } from 'react-native';
import { PillButton } from '#/components/buttons/PillButton';
import { TextLink } from '#/components/buttons/TextLink';
import { FittedText } from '#/components/FittedText';
import { DeviceSearchIndicator } from '#/components/loading/DeviceSearchIndicator';
import { ScrollView } from '#/components/ScrollView';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { useIsCramped } from '#/components/theme/useIsCramped';
import type { Candidate } from '#/devices/addDeviceSlice';
import { DEVICE_DESCRIPTIONS } from '#/devices/knowledgeBase';
import { t } from '#/i18n/translator';
import { Advice, Headline } from './DeviceParts';
import { DevicePicture } from './knowledgeBasePictures';

const ScanLink = ({ onPress }: { onPress: () => void }) => (
  <TextLink underlined label={t('Or scan code to add device')} onPress={onPress} style={styles.link} />
);

/** Large text leaves it little room above the link. */
function Radar() {
  const isCramped = useIsCramped();
  return (
    <View style={[styles.middle, isCramped && styles.tight]}>
      <DeviceSearchIndicator {...(isCramped && { width: 90, height: 90 })} />
    </View>
  );
}

interface SearchingViewProps {
  forScale: boolean;
  onScan: () => void;
}

export const SearchingView = ({ forScale, onScan }: SearchingViewProps) => (
  <ScrollView contentContainerStyle={styles.view}>
    {forScale ? (
      <Headline title="Step on the scale and" description="Searching for Scale" />
    ) : (
      <>
        <Headline title="Device searching" description="Please wait" />
        <Advice text="Ensure your device is close to your phone" />
      </>
    )}
    <Radar />
    <ScanLink onPress={onScan} />
  </ScrollView>
);

interface NoDeviceViewProps {
  onCharge: () => void;
  onScan: () => void;
}

/** The search goes on behind it. */
export const NoDeviceView = ({ onCharge, onScan }: NoDeviceViewProps) => (
  <ScrollView contentContainerStyle={styles.view}>
    <Headline title="Can’t find device?" description="Make sure device charged" />
    <TextLink underlined label={t('How to charge device?')} onPress={onCharge} style={styles.link} />
    <Radar />
    <ScanLink onPress={onScan} />
  </ScrollView>
);

interface OneDeviceViewProps {
  candidate: Candidate;
  onAdd: (bluetoothMac: string) => void;
}

export function OneDeviceView({ candidate, onAdd }: OneDeviceViewProps) {
  const { f16, f18, f20 } = useFontStyle();
  const { model, bluetoothMac } = candidate;
  const { title, subtitle } = DEVICE_DESCRIPTIONS[model];
  return (
    <>
      <ScrollView contentContainerStyle={styles.view}>
        <Headline title="Device found" description="Tap Add Device below" />
        <View style={styles.middle}>
          <DevicePicture model={model} size={200} />
          <Text style={[styles.title, f20]}>{title}</Text>
          <Text style={[styles.subtitle, f18]}>{subtitle}</Text>
          <Text style={[styles.subtitle, f16]}>{bluetoothMac}</Text>
        </View>
      </ScrollView>
      <View style={styles.footer}>
        <PillButton label={t('Add Device')} onPress={() => onAdd(bluetoothMac)} />
      </View>
    </>
  );
}

interface DeviceListProps {
  candidates: Candidate[];
  onSelect: (bluetoothMac: string) => void;
  onAdd: (bluetoothMac: string) => void;
}

export function DeviceList({ candidates, onSelect, onAdd }: DeviceListProps) {
  const { f16, f18 } = useFontStyle();
  const isCramped = useIsCramped();
  const chosen = candidates.find(({ selected }) => selected);
  return (
    <>
      <ScrollView contentContainerStyle={styles.list}>
        <Text style={[styles.title, f18]}>{t('Select the device that matches your device ID')}</Text>
        {candidates.map(({ bluetoothMac, model, selected = false }) => (
          <TouchableOpacity
            key={bluetoothMac}
            role="radio"
            aria-checked={selected}
            style={[styles.row, selected && styles.selectedRow]}
            onPress={() => onSelect(bluetoothMac)}
          >
            <DevicePicture model={model} size={isCramped ? 44 : 72} />
            <View style={styles.rowTexts}>
              <Text style={[styles.label, f16]}>{t('Device ID:')}</Text>
              <FittedText numberOfLines={1} font={f18} style={styles.address}>
                {bluetoothMac}
              </FittedText>
            </View>
          </TouchableOpacity>
        ))}
      </ScrollView>
      {chosen && (
        <View style={styles.footer}>
          <PillButton label={t('Add Device')} onPress={() => onAdd(chosen.bluetoothMac)} />
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  view: { flexGrow: 1, gap: 16, paddingTop: 32, paddingBottom: 12 },
  middle: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 4, paddingVertical: 20 },
  tight: { paddingVertical: 0 },
  link: { marginHorizontal: 20, marginBottom: 8 },
  title: { color: Colors.title, fontWeight: 'bold', textAlign: 'center' },
  subtitle: { color: Colors.secondaryText, textAlign: 'center' },
  footer: { paddingHorizontal: 20, paddingTop: 12, paddingBottom: 20 },
  list: { gap: 12, paddingHorizontal: 20, paddingVertical: 24 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    margin: 2,
    padding: 12,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: '#D5DBE2',
  },
  selectedRow: { margin: 0, borderWidth: 3, borderColor: Colors.mainColor },
  rowTexts: { flex: 1 },
  label: { color: Colors.secondaryText },
  address: { color: Colors.mainColor, fontWeight: 'bold' },
});
