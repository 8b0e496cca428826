import { parseTime } from '#/api/parsers/parseTime';
import { PatientClinicStatus } from '#/backend/enumerations/app';
import { ENVIRONMENT } from '#/platform/environments';
import type { AppState } from '#/store/store';

/** The clinic has ended the care relation: the patient goes on alone. */
export const isSelfMode = ({ functionality: { patientClinicStatus = PatientClinicStatus.NORMAL } }: AppState) =>
  patientClinicStatus !== PatientClinicStatus.NORMAL;

/** The discharge may stand with the programme or with the whole enrolment. */
export function isDischarged(state: AppState) {
  const { programs, enrolledStatus } = state.carePlan;
  return !isSelfMode(state) && programs.length > 0 && [programs[0].status, enrolledStatus].includes('DISCHARGED');
}

/** Somebody reads what the patient writes. */
export const hasCareTeam = (state: AppState) => !isSelfMode(state) && !isDischarged(state);

/** Programmes that began before this local day need no signature. */
const consentCutOff = () => new Date(2021, 2, ENVIRONMENT === 'production' ? 11 : 3).getTime();

export function getConsentFormSigned({ carePlan, videoMeeting }: AppState) {
  const startDate = carePlan.programs[0]?.startDate ?? null;
  if (parseTime(startDate) < consentCutOff()) return true;
  return videoMeeting.signedConsentList.length > 0 || videoMeeting.consentEntry.consent === true;
}
