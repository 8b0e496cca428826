import { type ReactNode, useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';
import { track } from '#/analytics/client';
import * as events from '#/analytics/events';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { SpinnerModalBody } from '#/components/dialogs/SpinnerModalBody';
import { ScrollView } from '#/components/ScrollView';
import { Colors } from '#/components/theme/theme';
import { t } from '#/i18n/translator';
import {
  backToHomePage,
  dismissSubmitFailedPopup,
  retrySubmit,
  setNoteField,
  submitNewMeasurement,
  switchToNoteField,
} from '#/measurement/form/measureFormSlice';
import { AnnotationRow } from '#/screens/readings/AnnotationRow';
import { AskCareTeamButton } from '#/screens/readings/AskCareTeamButton';
import { useAppDispatch } from '#/store/useStore';
import type { ReadingGroupName } from '#/vitals/measurementRecord';
import { BottomSubmitBar } from './BottomSubmitBar';
import type { ResultPageProps } from './resultProps';
import { SubmitFailedPopup } from './SubmitFailedPopup';
import { SubmittedCard } from './SubmittedCard';
import { useHeldBack } from './useHeldBack';

const EVENTS: Record<ReadingGroupName, { contact: string; notes: string; home?: string }> = {
  BG: {
    contact: events.CLICK_CONTACT_US_ON_BLOOD_SUGAR_RESULT_PAGE,
    notes: events.CLICK_NOTES_ON_BLOOD_SUGAR_RESULT_PAGE,
    home: events.CLICK_BACK_BUTTON_ON_BLOOD_SUGAR_RESULT_PAGE,
  },
  BP: {
    contact: events.CLICK_CONTACT_US_ON_BLOOD_PRESSURE_RESULT_PAGE,
    notes: events.CLICK_NOTES_ON_BLOOD_PRESSURE_RESULT_PAGE,
    home: events.CLICK_BACK_BUTTON_ON_BLOOD_PRESSURE_RESULT_PAGE,
  },
  HS: {
    contact: events.CLICK_CONTACT_US_ON_WEIGHT_RESULT_PAGE,
    notes: events.CLICK_NOTES_ON_WEIGHT_RESULT_PAGE,
    home: events.CLICK_BACK_BUTTON_ON_WEIGHT_RESULT_PAGE,
  },
  PO: { contact: events.CLICK_CONTACT_US_ON_SPO2_RESULT_PAGE, notes: events.CLICK_NOTES_ON_SPO2_RESULT_PAGE },
  TM: { contact: events.CLICK_CONTACT_US_ON_TM_RESULT_PAGE, notes: events.CLICK_NOTES_ON_TM_RESULT_PAGE },
};

interface ResultPageFrameProps {
  result: ResultPageProps;
  /** Between the contact button and the notes. */
  rows?: ReactNode;
  /** The page's own pop-up. It waits until the upload has nothing to say. */
  popup?: ReactNode;
  /** This one goes before what the upload has to say. */
  urgentPopup?: ReactNode;
  /** Shown once over the first result. */
  introduction?: ReactNode;
  /** Runs before the way home. */
  onLeave?: () => void;
  /** Takes the place of the way home, for a page that has something to ask first. */
  insteadOfLeaving?: () => void;
  children: ReactNode;
}

/** What all result pages share: the reading is sent as soon as the page shows, and the page is left by its own buttons. */
export function ResultPageFrame(props: ResultPageFrameProps) {
  const { result, popup, introduction } = props;
  const { group, tempId, submitting, submitted, submitFailed, navigation } = result;
  const { contact, notes, home } = EVENTS[group];
  const dispatch = useAppDispatch();
  const isFirstTap = useLeadingEdge(1000);
  useHeldBack();

  const submit = useEffectEvent(() => dispatch(submitNewMeasurement(group)));
  const forgetNote = useEffectEvent(() => dispatch(setNoteField(null)));
  useEffect(() => {
    submit();
    return () => forgetNote();
  }, []);

  const once = (name: string, act: () => void) => () => {
    if (isFirstTap(name)) act();
  };
  const retry = once('retry', () => tempId && dispatch(retrySubmit(group, tempId)));
  const submitLater = once('submitLater', () => dispatch(dismissSubmitFailedPopup()));
  const contactCareTeam = once('contactCareTeam', () => {
    track(contact);
    navigation.navigate('ContactUs');
  });
  const editNote = once('editNote', () => {
    track(notes);
    dispatch(switchToNoteField());
  });
  const goHome = once('goHome', () => {
    if (home) track(home);
    if (props.insteadOfLeaving) return props.insteadOfLeaving();
    props.onLeave?.();
    dispatch(backToHomePage(group));
  });

  const uploadState = () => {
    if (submitting) return <SpinnerModalBody text={t('Submitting result')} />;
    if (submitted) return <SubmittedCard points={result.points} />;
    if (submitFailed) return <SubmitFailedPopup retrySubmit={retry} dismissPopup={submitLater} />;
    return null;
  };
  const modal = props.urgentPopup ?? uploadState() ?? popup;

  return (
    <View style={styles.page}>
      <ScrollView contentContainerStyle={styles.content}>
        {props.children}
        <AskCareTeamButton disabled={!result.measurement.resultId} onPress={contactCareTeam} />
        <View>
          {props.rows}
          <AnnotationRow
            title="Notes for myself"
            action="Enter"
            description={result.noteField}
            placeholder={t('You haven’t enter anything')}
            onPress={editNote}
          />
        </View>
      </ScrollView>
      <BottomSubmitBar title="Back to home page" onPress={goHome} />
      {!modal && introduction}
      <DimmedModal waitsForPage visible={Boolean(modal)}>
        {modal}
      </DimmedModal>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  content: { gap: 16, paddingBottom: 20 },
});
