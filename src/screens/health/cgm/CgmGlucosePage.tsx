/*
 * Shows recent sensor glucose: a bar of time ranges over the chart, and a summary of yesterday
 * beneath. The chosen range and the readings live in the cgmNew slice. A tab dispatches a range,
 * and both the page's chart and the enlarged one read it back from there, so a choice made in one
 * view holds in the other. Mounting the page asks for the default range through useThreeHours, and
 * leaving it does so again. Whether the chart is enlarged is local state of the page.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { SafeModal } from '#/components/dialogs/SafeModal';
import { SpokenTitle } from '#/components/dialogs/SpokenTitle';
import { Icon } from '#/components/icons/Icon';
import { Spinner } from '#/components/loading/Spinner';
import { ScrollView } from '#/components/ScrollView';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { CGM_HOURS, type CgmRange, selectCgmTimeRange } from '#/features/health/cgmNewSlice';
import { t } from '#/i18n/translator';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { CgmNewChart } from './CgmNewChart';
import { useThreeHours } from './cgmCards';
import { ExpandIcon } from './cgmPictures';
import { YesterdaySummary } from './YesterdaySummary';

function CgmTimeRangeButtons() {
  const dispatch = useAppDispatch();
  const { f14 } = useFontStyle();
  const chosen = useAppState((state) => state.cgmNew.range);
  // One guard serves all the tabs of this bar, so quick taps on two different ranges are judged
  // together. A tap for which it returns false dispatches nothing.
  const isFirstTap = useLeadingEdge(100);
  // The chosen tab spells its unit out and the others shorten it: a range with 3 in CGM_HOURS
  // reads "3" plus the translated word when chosen, and "3h" otherwise. The tabs stand in the key
  // order of CGM_HOURS.
  return (
    <View role="tablist" style={styles.ranges}>
      {(Object.keys(CGM_HOURS) as CgmRange[]).map((range) => (
        <TouchableOpacity
          key={range}
          role="tab"
          aria-selected={range === chosen}
          style={[styles.range, range === chosen && styles.chosen]}
          onPress={() => isFirstTap() && dispatch(selectCgmTimeRange(range))}
        >
          <Text style={[range === chosen ? styles.chosenLabel : styles.label, f14]}>
            {range === chosen ? `${CGM_HOURS[range]} ${t('Hours')}` : `${CGM_HOURS[range]}h`}
          </Text>
        </TouchableOpacity>
      ))}
    </View>
  );
}

/**
 * The box measures 30 by 30 and hitSlop adds 10 on each side, which gives a finger 50 by 50. The
 * children are bare icons, so the label is what a screen reader has to announce.
 */
const SquareButton = ({ label, onPress, children }: { label: string; onPress: () => void; children: ReactNode }) => (
  <TouchableOpacity role="button" aria-label={label} hitSlop={10} style={styles.square} onPress={onPress}>
    {children}
  </TouchableOpacity>
);

/** The chart of the chosen window; the last one stays under the spinner until the next is there. */
function Chart(props: Omit<Parameters<typeof CgmNewChart>[0], 'time'>) {
  // The range comes from the store, which is why callers cannot pass a time. The spinner lies over
  // the curve with pointer events off, so the curve can still be touched during a load.
  const { range, loading } = useAppState((state) => state.cgmNew);
  return (
    <View style={styles.chart}>
      <CgmNewChart {...props} time={range} />
      {loading && <Spinner size="large" style={styles.spinner} />}
    </View>
  );
}

/** Of the notch and the lower edge of a phone that lies on its side. */
const LONG_SIDES = 44;
/**
 * Kept free above the curve for the value and the box's top padding: a window 400 wide leaves the
 * curve a height of 290.
 */
const VALUE_HEIGHT = 110;

/** Turned by a quarter, so that it reads in landscape while the screen stays as it is. */
function ExpandedChart({ onClose }: { onClose: () => void }) {
  const { width, height } = useWindowDimensions();
  // Rotation turns a box about its centre, so the swapped box must first share the window's
  // centre. In a window of 400 by 800 the box is 800 by 400 at left -200 and top 200, centred on
  // (200, 400). After the quarter turn it covers the window exactly.
  const turned = { width: height, height: width, left: (width - height) / 2, top: (height - width) / 2 };
  return (
    <SafeModal animationType="fade" onRequestClose={onClose}>
      <View style={[styles.turned, turned]}>
        <SpokenTitle>{t('CGM Glucose')}</SpokenTitle>
        <Chart mode="LANDSCAPE" width={height - 2 * LONG_SIDES} height={width - VALUE_HEIGHT} />
        <View style={[styles.bar, styles.turnedBar, { width: 0.55 * height }]}>
          <CgmTimeRangeButtons />
          <SquareButton label={t('Close')} onPress={onClose}>
            <Icon name="close" size={22} color="black" />
          </SquareButton>
        </View>
      </View>
    </SafeModal>
  );
}

/** The sensor's last hours, and how yesterday went. */
export function CgmGlucosePage() {
  const { width, height } = useWindowDimensions();
  const { bottom } = useSafeAreaInsets();
  const [isExpanded, setExpanded] = useState(false);
  useThreeHours();
  // The 40 leaves 20 on either side of the centred chart, in line with the top bar's padding. The
  // bottom inset is added inside the grey summary, so its background runs on to the screen's edge
  // while the content stays clear of it.
  return (
    <ScrollView style={styles.page} contentContainerStyle={styles.content}>
      <View style={[styles.bar, styles.topBar]}>
        <CgmTimeRangeButtons />
        <SquareButton label={t('Enlarge the chart')} onPress={() => setExpanded(true)}>
          <ExpandIcon />
        </SquareButton>
      </View>
      <Chart mode="CGM" width={width - 40} height={0.32 * height} />
      <View style={[styles.summary, { paddingBottom: 16 + bottom }]}>
        <YesterdaySummary />
      </View>
      {isExpanded && <ExpandedChart onClose={() => setExpanded(false)} />}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: 'white' },
  content: { flexGrow: 1 },
  bar: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  topBar: { paddingHorizontal: 20, paddingVertical: 12 },
  ranges: { flex: 1, flexDirection: 'row' },
  range: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', height: 40, borderRadius: 20 },
  chosen: { backgroundColor: '#E9F1FA' },
  label: { color: Colors.text },
  chosenLabel: { color: Colors.mainText, fontWeight: 'bold' },
  square: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 30,
    height: 30,
    borderRadius: 4,
    backgroundColor: '#E7EAED',
  },
  chart: { alignItems: 'center' },
  spinner: { position: 'absolute', top: '50%', pointerEvents: 'none' },
  summary: { flexGrow: 1, marginTop: 12, padding: 16, backgroundColor: '#F5F5F5' },
  turned: { position: 'absolute', paddingTop: 14, backgroundColor: 'white', transform: [{ rotate: '90deg' }] },
  turnedBar: { position: 'absolute', top: 48, right: LONG_SIDES },
});
