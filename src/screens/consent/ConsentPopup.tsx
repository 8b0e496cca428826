import { useEffect } from 'react';
import { track } from '#/analytics/client';
import {
  CLICK_START_MY_JOURNEY_ON_CONSENT_FORM_SUBMITTED_POP,
  CLICK_SUBMIT_OPTION_ON_CONSENT_FORM,
} from '#/analytics/events';
import {
  dismissHideConsentPop,
  hideConsent,
  showHideConsentPop,
  submitPatientConsent,
} from '#/features/carePlan/consentForm';
import { dismissErrorMessage } from '#/features/carePlan/videoMeetingSlice';
import { t } from '#/i18n/translator';
import { NativeUtils } from '#/platform/nativeUtils';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { ConsentFormSubmitted } from './ConsentFormSubmitted';
import { HideConsentForm } from './HideConsentForm';
import { SignConsentFormView } from './SignConsentFormView';

/** The form that waits for the patient's signature, or the question whether to put it off. */
export function ConsentPopup() {
  const dispatch = useAppDispatch();
  const { consentEntry, showCloseConsentPop, submitting, errorMessage } = useAppState((state) => state.videoMeeting);
  const { id, content, updatedConsent, consentTitle, consentSubTitle } = consentEntry;

  // The care team sends the form during a video visit, whose window would cover it.
  useEffect(() => {
    NativeUtils.minimizeMeetingWindow().catch((error) => console.log('meeting window', error));
  }, []);

  if (showCloseConsentPop) {
    return (
      <HideConsentForm
        updatedConsent={updatedConsent}
        onSignItLater={() => dispatch(hideConsent())}
        dismissHideConsentPop={() => dispatch(dismissHideConsentPop())}
      />
    );
  }
  return (
    <SignConsentFormView
      // Initials typed under one form don't sign the next.
      key={id}
      {...{ content, updatedConsent, consentTitle, consentSubTitle, submitting, errorMessage }}
      onPressClose={() => dispatch(showHideConsentPop())}
      onPressSubmit={(initials) => {
        track(CLICK_SUBMIT_OPTION_ON_CONSENT_FORM);
        dispatch(submitPatientConsent(content, initials));
      }}
      dismissErrorMessage={() => dispatch(dismissErrorMessage())}
    />
  );
}

export const ConsentSignedPopup = ({ logo }: { logo?: string | null }) => (
  <ConsentFormSubmitted
    logo={logo}
    text={t('You have been successfully enrolled in the Halvora program!')}
    button={t('Start my journey')}
    onPress={() => track(CLICK_START_MY_JOURNEY_ON_CONSENT_FORM_SUBMITTED_POP)}
  />
);
