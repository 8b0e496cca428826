import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { CLICK_CONTACT_US_ON_PO_MEASURE_PAGE } from '#/analytics/events';
import { Icon } from '#/components/icons/Icon';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { useIsCramped } from '#/components/theme/useIsCramped';
import * as oximeter from '#/devices/sessions/xp7/measureWithXP7Slice';
import { t } from '#/i18n/translator';
import { CardText } from '../shared/ConnectionPopups';
import { GuidePage, GuideTitle } from '../shared/guideParts';
import { useLiveWave, WaveGrid } from '../shared/liveWave';
import { PulseWaveChart } from '../shared/PulseWaveChart';
import { useDeviceSession } from '../shared/useDeviceSession';
import { FINGER_IN_CLIP } from './guidePictures';
import { type QuickLook, QuickMeasurePage } from './QuickMeasurePage';

const LOOK: QuickLook = {
  model: 'XP7',
  beforeConnecting: 'Ensure that your phone',
  howToStart: 'Place any finger in the device and press “start” button',
  guide: FINGER_IN_CLIP,
  whereToAdd: 'Please go to Settings PO',
  contactEvent: CLICK_CONTACT_US_ON_PO_MEASURE_PAGE,
};

export function MeasureWithXP7Container() {
  const session = useDeviceSession((state) => state.measureWithXP7, oximeter);
  return (
    <QuickMeasurePage
      look={LOOK}
      session={session}
      operations={oximeter}
      battery={<BatteryRow level={session.batteryLevel} />}
      live={<LiveValues session={session} />}
    />
  );
}

/** A level that isn't known yet shows as a full battery. */
function BatteryRow({ level }: { level: number }) {
  const isLow = level > 0 && level < 40;
  const fuller = level >= 40 && level < 80 ? 'battery-medium' : 'battery';
  return (
    <View style={styles.battery}>
      <CardText>{t('Device battery level')}</CardText>
      <Icon name={isLow ? 'battery-low' : fuller} size={32} color={isLow ? 'rgb(240,102,107)' : 'rgb(54,204,141)'} />
    </View>
  );
}

function Value({ label, note, value }: { label: string; note?: string; value: string | number | undefined }) {
  const { f14, f16, f24, f30 } = useFontStyle();
  const isCramped = useIsCramped();
  return (
    <View style={styles.column}>
      <Text style={[styles.label, isCramped ? f14 : f16]}>
        {label}
        {note && <Text style={f14}> {note}</Text>}
      </Text>
      <Text style={[styles.value, isCramped ? f24 : f30]}>{value}</Text>
    </View>
  );
}

const GREEN = '#2CD159';
const UNIT_LENGTH = 3;
const GAP = [0, 0, 0];
/** The bar only shows that values are coming: it goes one step with each, in percent. */
const BAR_STEPS = [30, 40, 50, 60, 70, 80, 90, 70, 50];

function LiveValues({ session }: { session: oximeter.MeasureWithXP7State }) {
  const window = useWindowDimensions();
  const height = Math.max(120, window.height - 300 - (window.height > 568 ? 60 : 20));
  const width = window.width - 106;
  const barHeight = height - 30;
  const { values, count } = useLiveWave(session.newWaveletArray, {
    limit: Math.floor(width / UNIT_LENGTH),
    gap: GAP,
    isCleared: session.errorMessage !== null,
  });
  const filled = Math.min((barHeight * BAR_STEPS[count % BAR_STEPS.length]) / 100, barHeight - 10);

  return (
    <GuidePage>
      <View style={styles.band}>
        <Value label={t('SpO2')} value={`${session.bloodOxygen}%`} />
        <Value label={t('Pulse')} note={t('(bpm)')} value={session.onlineHeartBeat} />
        <Value label={t('PI')} value={session.pi} />
      </View>
      <View style={styles.live}>
        <View style={[styles.bar, { height: barHeight }]}>
          <View style={[styles.filling, { height: filled }]} />
        </View>
        <View style={[styles.panel, { width, height }]}>
          <WaveGrid width={width} height={height} />
          <View>
            <PulseWaveChart
              width={width}
              height={height - 40}
              waveletArray={values}
              unitLength={UNIT_LENGTH}
              stroke={GREEN}
            />
          </View>
        </View>
      </View>
      <GuideTitle text="Release finger to finish" />
    </GuidePage>
  );
}

const styles = StyleSheet.create({
  battery: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  band: { alignSelf: 'stretch', flexDirection: 'row' },
  column: { flex: 1, alignItems: 'center', justifyContent: 'flex-end' },
  label: { color: Colors.secondaryText, textAlign: 'center' },
  value: { color: Colors.text, fontWeight: 'bold' },
  live: { flexDirection: 'row', alignItems: 'center', gap: 20 },
  bar: { width: 18, justifyContent: 'flex-end', borderRadius: 9, backgroundColor: Colors.background },
  filling: { borderRadius: 9, backgroundColor: GREEN },
  panel: { overflow: 'hidden', paddingTop: 40, borderWidth: 1, borderRadius: 8, borderColor: Colors.divider },
});
