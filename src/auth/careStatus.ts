import { PatientClinicStatus } from '#/backend/enumerations/app';
import { ENVIRONMENT } from '#/platform/environments';
import type { AppState } from '#/store/store';

/** The clinic has ended the care relation: the patient goes on alone. */
export const isSelfMode = ({ functionality: { patientClinicStatus = PatientClinicStatus.NORMAL } }: AppState) =>
  patientClinicStatus !== PatientClinicStatus.NORMAL;

export const isDischarged = (state: AppState) =>
  !isSelfMode(state) && state.carePlan.programs[0]?.status === 'DISCHARGED';

/** Programmes that began before this local day need no signature. */
const consentCutOff = () => new Date(2021, 2, ENVIRONMENT === 'production' ? 11 : 3).getTime();

export function getConsentFormSigned({ carePlan, videoMeeting }: AppState) {
  const startDate = carePlan.programs[0]?.startDate;
  if (typeof startDate === 'number' && startDate < consentCutOff()) return true;
  return videoMeeting.signedConsentList.length > 0 || videoMeeting.consentEntry.consent === true;
}
