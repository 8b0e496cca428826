import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { track } from '#/analytics/client';
import * as events from '#/analytics/events';
import { Icon } from '#/components/icons/Icon';
import { Text, TouchableOpacity } from '#/components/Text';
import { testTag } from '#/components/testTag';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import { heightInMetres } from '#/measurement/form/selectors';
import {
  makeLatestMeasurementWithConvertedUnitSelector,
  makeNotSyncMeasurementSelector,
} from '#/measurement/readings/selectors';
import { thresholdsWithConvertedUnitSelector } from '#/measurement/thresholdsSlice';
import { navigate } from '#/navigation/navService';
import { MeasurementSummaryItemWrapper } from '#/screens/readings/MeasurementSummaryItemWrapper';
import { type ShownGroup, VITAL_GROUPS } from '#/screens/readings/readingTexts';
import { useAppState } from '#/store/useStore';
import { BgLogbookCard } from './logbook/BgLogbookCard';

/** What a tap on each card reports and opens. */
const CARDS = {
  CGM: { event: events.CLICK_CGM_CARD_ON_HEALTH_PAGE, route: 'CGMMeasurementList', tag: 'HEALTH_CGM_SUMMARY' },
  BG: {
    event: events.CLICK_BLOOD_SUGAR_LOGBOOK_ON_HEALTH_PAGE,
    route: 'BgMeasurementList',
    tag: 'HEALTH_BG_LOGBOOK',
  },
  BP: {
    event: events.CLICK_BLOOD_PRESSURE_CARD_ON_HEALTH_PAGE,
    route: 'BpMeasurementList',
    tag: 'HEALTH_BP_SUMMARY',
  },
  HS: { event: events.CLICK_WEIGHT_CARD_ON_HEALTH_PAGE, route: 'HsMeasurementList', tag: 'HEALTH_HS_SUMMARY' },
  PO: { event: events.CLICK_SPO2_CARD_ON_HEALTH_PAGE, route: 'PoMeasurementList', tag: 'HEALTH_PO_SUMMARY' },
  TM: { event: events.CLICK_THERMOMETER_CARD_ON_HEALTH_PAGE, route: 'TmMeasurementList', tag: 'HEALTH_TM_SUMMARY' },
} as const satisfies Record<ShownGroup, object>;

const DAY = 86_400_000;

/** A reading with a clock somewhat ahead is still the latest one. */
function useLatestReading(vitalGroupName: ShownGroup) {
  const [select] = useState(makeLatestMeasurementWithConvertedUnitSelector);
  return useAppState((state) =>
    select(state, { vitalGroupName, measuredAt: Date.now() + DAY, height: heightInMetres(state) }),
  );
}

function useNotSynced(vitalGroupName: ShownGroup) {
  const [select] = useState(makeNotSyncMeasurementSelector);
  return useAppState((state) => select(state, { vitalGroupName }));
}

/** The latest reading of a group, or the week's blood sugars; a tap opens the group's list. */
export function VitalCard({ group }: { group: ShownGroup }) {
  const measurement = useLatestReading(group);
  const notSynced = useNotSynced(group);
  const thresholds = useAppState(thresholdsWithConvertedUnitSelector);
  const units = useAppState((state) => state.unitSelection);
  const cgmStatus = useAppState((state) => state.functionality.cgmStatus);
  const { event, route, tag } = CARDS[group];
  const open = () => {
    track(event);
    navigate(route);
  };
  return (
    <View>
      <TouchableOpacity {...testTag(tag, t(VITAL_GROUPS[group].description))} role="button" onPress={open}>
        {group === 'BG' ? (
          <BgLogbookCard />
        ) : (
          <MeasurementSummaryItemWrapper
            vitalGroupName={group}
            measurement={measurement}
            thresholds={thresholds}
            units={units}
            cgmStatus={cgmStatus}
          />
        )}
      </TouchableOpacity>
      {notSynced && group !== 'CGM' && <NotUploadedStrip />}
    </View>
  );
}

/** Stands under a card some of whose data the back end doesn't have yet. */
export function NotUploadedStrip() {
  const { f14 } = useFontStyle();
  return (
    <View style={styles.strip}>
      <Icon name="information" size={18} color={Colors.secondaryText} />
      <Text style={[styles.stripText, f14]}>{t('Some of the data wasn’t uploaded')}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  strip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 20,
    paddingVertical: 8,
    backgroundColor: '#DDE1E5',
  },
  stripText: { flexShrink: 1, color: '#4A5056' },
});
