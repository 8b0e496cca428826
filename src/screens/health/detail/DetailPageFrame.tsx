import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { track } from '#/analytics/client';
import * as events from '#/analytics/events';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { ScrollView } from '#/components/ScrollView';
import { Colors } from '#/components/theme/theme';
import { t } from '#/i18n/translator';
import { switchToNoteField } from '#/measurement/form/measureFormSlice';
import { AnnotationRow } from '#/screens/readings/AnnotationRow';
import { AskCareTeamButton } from '#/screens/readings/AskCareTeamButton';
import { useAppDispatch } from '#/store/useStore';
import type { ReadingGroupName } from '#/vitals/measurementRecord';
import { DateTimeRow } from './DateTimeRow';
import type { DetailPageProps } from './detailProps';

/** Lets the first of several quick taps through, and none of a patient who only reads. */
export function useEditTap(isDischarge: boolean) {
  const isFirstTap = useLeadingEdge(1000);
  return (act: () => void) => () => {
    if (!isDischarge && isFirstTap()) act();
  };
}

const CONTACT_EVENTS: Record<ReadingGroupName, string> = {
  BG: events.CLICK_CONTACT_US_ON_BLOOD_SUGAR_DETAIL_PAGE,
  BP: events.CLICK_CONTACT_US_ON_BLOOD_PRESSURE_DETAIL_PAGE,
  HS: events.CLICK_CONTACT_US_ON_WEIGHT_DETAIL_PAGE,
  PO: events.CLICK_CONTACT_US_ON_SPO2_DETAIL_PAGE,
  TM: events.CLICK_CONTACT_US_ON_TM_DETAIL_PAGE,
};

interface DetailPageFrameProps {
  detail: DetailPageProps;
  /** The annotations above the note. */
  rows?: ReactNode;
  /** The reading itself. */
  children: ReactNode;
}

/** What the detail pages of all groups share under their reading: its time, the way to the care team and the note. */
export function DetailPageFrame({ detail, rows, children }: DetailPageFrameProps) {
  const { group, measurement, noteField, isDischarge, viewShareData, navigation } = detail;
  const dispatch = useAppDispatch();
  const { bottom } = useSafeAreaInsets();
  const editTap = useEditTap(isDischarge);
  const isFirstContact = useLeadingEdge(1000);
  const contactCareTeam = () => {
    track(CONTACT_EVENTS[group]);
    if (isFirstContact()) navigation.navigate('ContactUs');
  };

  return (
    <ScrollView style={styles.page} contentContainerStyle={[styles.content, { paddingBottom: 24 + bottom }]}>
      <View>
        <View style={styles.band} />
        {children}
      </View>
      <DateTimeRow measuredAt={measurement.measuredAt} />
      {!viewShareData && <AskCareTeamButton disabled={!measurement.resultId} onPress={contactCareTeam} />}
      <View>
        {rows}
        <AnnotationRow
          title="Notes for myself"
          action="Enter"
          description={noteField}
          placeholder={t('You haven’t enter anything')}
          onPress={editTap(() => dispatch(switchToNoteField()))}
        />
      </View>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  content: { gap: 16 },
  /** Continues the header behind the reading's card. */
  band: { position: 'absolute', top: 0, left: 0, right: 0, height: 100, backgroundColor: Colors.header },
});
