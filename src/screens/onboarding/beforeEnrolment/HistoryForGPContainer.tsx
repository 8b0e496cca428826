/*
 * Lists the past visits of a patient without a programme, with a button that opens a dialog about
 * calling the clinic. The list joins two sources: those of the upcoming appointments that count as
 * passed today, and the previous ones. The status of each visit, taken from the video meeting
 * state, serves both to pick the first group and to mark entries as finished.
 */
import { useState } from 'react';
import { FlatList, View } from 'react-native';
import { CLICK_SCHEDULE_NEW_VISIT_ON_GP_HISTORY_PAGE, TIME_EVENT_ON_GP_HISTORY_PAGE } from '#/analytics/events';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { previousAppointmentsSelector, upcomingAppointmentsSelector } from '#/features/carePlan/carePlanSlice';
import { isFinished } from '#/features/carePlan/visitTiming';
import { getTodayPassedAppointments } from '#/features/onboarding/firstVisits';
import { t } from '#/i18n/translator';
import { useAppState } from '#/store/useStore';
import { BandEnd, CallClinicDialog, ScheduleButton, TitleBand, tabStyles, useTabLife, VisitEntry } from './parts';

/** The visits that lie behind a patient without a programme. */
export function HistoryForGPContainer() {
  useTabLife(TIME_EVENT_ON_GP_HISTORY_PAGE);
  const visitStatus = useAppState((state) => state.videoMeeting.visitStatus);
  // A visit of today can be over and still be among the upcoming ones, so it is picked from there.
  const finished = getTodayPassedAppointments(useAppState(upcomingAppointmentsSelector), visitStatus);
  // Today's visits come first. The ids serve as list keys, so they have to be unique across both
  // groups.
  const visits = [...finished, ...useAppState(previousAppointmentsSelector)];
  const [showModal, setShowModal] = useState(false);
  // The end of the title band is drawn only above entries. The "[Finished]" mark is appended to
  // the participants' names, so both form a single text.
  return (
    <View style={tabStyles.page}>
      <TitleBand title={t('Appointment History')} />
      {visits.length > 0 && <BandEnd />}
      <FlatList
        data={visits}
        keyExtractor={({ id }) => id}
        renderItem={({ item }) => (
          <VisitEntry
            appointmentAt={item.appointmentAt}
            text={item.participants + (isFinished(item, visitStatus) ? `  [${t('Finished')}]` : '')}
          />
        )}
      />
      <ScheduleButton event={CLICK_SCHEDULE_NEW_VISIT_ON_GP_HISTORY_PAGE} onPress={() => setShowModal(true)} />
      <DimmedModal visible={showModal}>
        <CallClinicDialog onClose={() => setShowModal(false)} />
      </DimmedModal>
    </View>
  );
}
