import { EVENT_GET_PATIENT_CONSENT_HISTORY_FAILED, PROPERTIES_ERROR } from '#/analytics/events';
import { load } from '#/api/load';
import { getConsentFormSigned } from '#/auth/careStatus';
import type { AppServices } from '#/store/services';

/**
 * The app neither shows nor signs the forms of the GraphQL back end. One that is signed there counts all the same: else
 * its patients could never measure.
 */
export const loadOlderConsent = ({ api }: AppServices) =>
  load({
    topic: 'consent',
    when: (state) => !state.functionality.isHV && !getConsentFormSigned(state),
    request: async () => (await api?.videoMeeting.getPatientConsent())?.data.getPatientConsent,
    resolve: (form) => ({
      type: 'VIDEO_MEETING::RESOLVE_LOAD_CONSENT_HISTORY',
      signedConsentList: form?.consent ? [form] : [],
    }),
    failureEvent: EVENT_GET_PATIENT_CONSENT_HISTORY_FAILED,
    failureProperties: (error) => ({ [PROPERTIES_ERROR]: error }),
  });
