import { isNonBlankString } from '#/lib/utilities';
import type { AppState } from '#/store/store';
import type { ConsentFormRecord } from './parsers/consentParsers';
import { callContentRaw, callProduct, memberId, path } from './transport/productBackend';

const formPath = (state: AppState) => path`/patient/${memberId(state)}/consent-form`;

/** The patient's name as signatures carry it, null until the profile is known. Some people have one name only. */
export const signingName = ({ userProfile: { firstName, lastName } }: AppState) =>
  [firstName, lastName].filter(isNonBlankString).join(' ') || null;

/** Who signs, when and on which phone. The dots are part of the names. */
function signature(state: AppState) {
  const patientName = signingName(state);
  if (!patientName) throw new Error('The name of the patient who signs is not known yet');
  const { deviceInfo } = state;
  return {
    patientName,
    today: new Date().toISOString(),
    'user.id': state.auth.user.id ?? '',
    'mobileInfo.phoneName': deviceInfo.deviceName,
    'mobileInfo.phoneModel': `${deviceInfo.deviceBrand} ${deviceInfo.deviceModel}`,
    'mobileInfo.phoneOSVersion': `${deviceInfo.systemName} ${deviceInfo.systemVersion}`,
    'mobileInfo.phoneId': deviceInfo.deviceId,
    'mobileInfo.appVersion': deviceInfo.version,
    'mobileInfo.phoneIp': deviceInfo.deviceIp,
  };
}

export const getPatientConsent = (state: AppState) =>
  callProduct<ConsentFormRecord>(state, 'GET', `${formPath(state)}?formType=DEFAULT`);

export const getPatientConsentHistory = (state: AppState) =>
  callProduct<ConsentFormRecord[]>(state, 'GET', `${formPath(state)}/history`);

export const signPatientConsentForm = async (
  state: AppState,
  initials: string,
  batchSentConsent: boolean,
  enrolledBy: string | null | undefined,
) =>
  callProduct<ConsentFormRecord>(state, 'PUT', formPath(state), {
    formType: 'DEFAULT',
    consentType: 'APP',
    userData: { ...signature(state), initials },
    batchSentConsent,
    enrolledBy,
  });

/** The agreement that a patient signs when the clinic ends the programme. Callers look at the reply's code. */
export const queryGeneralConsentForm = (state: AppState) =>
  callContentRaw<ConsentFormRecord>(state, 'PUT', formPath(state), { formType: 'CLINIC_TERMINATED' });

export const signGeneralConsentForm = async (state: AppState) =>
  callContentRaw<ConsentFormRecord>(state, 'PUT', formPath(state), {
    formType: 'CLINIC_TERMINATED',
    consentType: 'APP',
    userData: signature(state),
  });

export const getSignedGeneralConsentForm = (state: AppState) =>
  callContentRaw<ConsentFormRecord>(state, 'GET', `${formPath(state)}?formType=CLINIC_TERMINATED`);
