/*
 * Holds the short notices that the home page's modal draws, each with its own way of ceasing to be
 * due. The two refusals clear a flag in the home page's state, while the others dispatch to the
 * store. None of them closes the modal itself: the host sees that the row is no longer due and
 * draws the next one. Handlers that also lead elsewhere do both, so that the notice isn't waiting
 * when the patient comes back.
 */
import { StyleSheet } from 'react-native';
import { trackWithProperties } from '#/analytics/client';
import { CLICK_DISMISS_MHR_ON_POP, CLICK_VIEW_MHR_ON_POP, PROPERTIES_MHR_ID } from '#/analytics/events';
import { IllustratedPopCard } from '#/components/dialogs/IllustratedPopCard';
import { MessageModalBody } from '#/components/dialogs/MessageModalBody';
import { PopupCard } from '#/components/dialogs/PopupCard';
import { Icon } from '#/components/icons/Icon';
import { Colors } from '#/components/theme/theme';
import { cancelHideConsent } from '#/features/carePlan/consentForm';
import { doUpdateHandledMHR, vitalsWithConvertedUnitsSelector } from '#/features/carePlan/mhrSlice';
import { dismissErrorMessage } from '#/features/carePlan/videoMeetingSlice';
import { dismissSubmittedPop } from '#/features/onboarding/selfAssignmentSlice';
import { t } from '#/i18n/translator';
import { callSupport, WRITTEN_SUPPORT_PHONE } from '#/lib/support';
import { navigate } from '#/navigation/navService';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { PictureDisc } from '../cards/discs';
import { useChangeHomeState } from '../homeState';

/** The refusals keep their sizes. */
const refusal = StyleSheet.create({
  titleStyle: { fontSize: 20, lineHeight: 28 },
  textStyle: { fontSize: 16, lineHeight: 22 },
});

/** Before the consent form is signed. */
export function NotAllowMeasurement() {
  const dispatch = useAppDispatch();
  const change = useChangeHomeState();
  const dismiss = () => change({ showNotAllowMeasurementPop: false });
  // Signing takes two steps in two places: the flag of this notice is in the page state, while the
  // hiding of the consent form is in the store. Without the first, this notice would stay due
  // behind the form.
  const sign = () => {
    dismiss();
    dispatch(cancelHideConsent());
  };
  const chat = () => {
    navigate('Chat');
    dismiss();
  };
  return (
    <PopupCard
      {...refusal}
      picture={<PictureDisc icon="iconSignForm" />}
      title={t("Sorry, you can't take vitals measurement yet")}
      text={t('It looks like you haven’t signed the consent form yet')}
      buttons={[
        { label: t('Sign'), onPress: sign },
        { label: `${t('Have questions?')} ${t('Chat with us')}`, size: 'f16', onPress: chat },
      ]}
    />
  );
}

/**
 * Works on the page state alone. Both buttons clear the flag, so calling support also uses the
 * notice up.
 */
export function NotAllowMeasurementDischargedPatient() {
  const change = useChangeHomeState();
  const dismiss = () => change({ showDischargedPatientNotAllowMeasurementPop: false });
  const call = () => {
    dismiss();
    callSupport();
  };
  return (
    <PopupCard
      {...refusal}
      picture={<PictureDisc icon="iconcall" />}
      title={t('Sorry, the function is currently unavailable')}
      text={`${t('It looks like you discharged from the Halvora Program')} ${WRITTEN_SUPPORT_PHONE}.`}
      buttons={[
        { label: t('Contact us'), onPress: call },
        { label: t('Got it'), onPress: dismiss },
      ]}
    />
  );
}

export function SelfEvaluationSubmitted() {
  const dispatch = useAppDispatch();
  return (
    <IllustratedPopCard
      title={t('All Done!')}
      description={t('If you want to review your responses, please go to “Health” > “My Visit”')}
      image="point_profile_onboarding.png"
      imageStyle={{ width: 240, height: 120 }}
      primaryButtonTitle={t('Got it')}
      onEnd={() => dispatch(dismissSubmittedPop())}
    />
  );
}

export function MonthlyHealthReportPop() {
  const dispatch = useAppDispatch();
  const validMHR = useAppState(vitalsWithConvertedUnitsSelector);
  // The row is due only while this same selector gives a report. The check covers a report that
  // goes away while the pop-up is still mounted, and lets the handlers below read its id.
  if (!validMHR) return null;
  // Builds a press handler for one of the two answers. Both track the report's id and mark it as
  // handled: with true the report page opens as well, with false the patient stays where they are.
  const answer = (event: string, viewReport: boolean) => () => {
    trackWithProperties(event, { [PROPERTIES_MHR_ID]: validMHR.id });
    dispatch(doUpdateHandledMHR(validMHR.id, viewReport));
    if (viewReport) navigate('MonthlyHealthReport');
  };
  return (
    <PopupCard
      picture={<Icon name="icon_mhr" size={70} color={Colors.mainColor} />}
      title={t('Your Monthly Health Report is ready for you to review!')}
      buttons={[
        { label: t('View Report'), onPress: answer(CLICK_VIEW_MHR_ON_POP, true) },
        { label: t('Dismiss'), look: 'outlined', onPress: answer(CLICK_DISMISS_MHR_ON_POP, false) },
      ]}
    />
  );
}

/** Of the last signature or video visit that failed. */
export function ErrorPopup() {
  const dispatch = useAppDispatch();
  const errorMessage = useAppState((state) => state.videoMeeting.errorMessage);
  // With no message this gives null, which React draws as nothing. Otherwise the message's own
  // fields become the props of the body.
  return errorMessage && <MessageModalBody {...errorMessage} onPress={() => dispatch(dismissErrorMessage())} />;
}
