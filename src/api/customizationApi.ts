import type { PatientClinicStatus } from '#/backend/enumerations/app';
import type { AppState } from '#/store/store';
import { callContentRaw, memberId, path } from './transport/productBackend';

/** What the clinic and the patient have set for the app. */
export interface AppCustomization {
  customized?: boolean;
  measureVital?: boolean;
  vitalHistory?: boolean;
  chat?: boolean;
  visit?: boolean;
  visitHistory?: boolean;
  vitalTasks?: boolean;
  healthRecords?: boolean;
  healthGoals?: boolean;
  medication?: boolean;
  exercise?: boolean;
  foodLog?: boolean;
  education?: boolean;
  /** The glucose vendor's connection; its token must leave the phone nowhere. */
  dexcomToken?: { tokenStatus?: string | null } | null;
  skipRewardPopup?: boolean;
  rewardPointsSettings?: { dailyRewardTimes?: number; pointsPerMeasure?: number } | null;
  articlePushFrequency?: 'RECOMMENDED' | 'WEEKLY' | 'MONTHLY' | 'NEVER';
  medicationReminder?: boolean;
  measurementReminder?: boolean;
  patientClinicStatus?: PatientClinicStatus | null;
}

export interface CgmStatus {
  isCGMEnabled?: boolean | null;
  cgmBrand?: string | null;
  lastSeen?: string | null;
}

export interface CgmReading {
  value: number;
  user_notes?: string | null;
  /** In UTC. */
  displayTime: string;
}

// These calls resolve a refusal like any other reply: the caller looks at its code.

const functionsPath = (state: AppState) => path`/app-functions/${memberId(state)}`;
const cgmPath = (state: AppState) => path`/cgm/patients/${memberId(state)}`;

export const getAppCustomizationByUserId = (state: AppState) =>
  callContentRaw<AppCustomization>(state, 'GET', functionsPath(state));

export const updateAppCustomizationByUserId = (changes: AppCustomization, state: AppState) =>
  callContentRaw<AppCustomization>(state, 'PUT', functionsPath(state), changes);

export const getCgmAssignStatus = (state: AppState) =>
  callContentRaw<CgmStatus>(state, 'GET', `${cgmPath(state)}/status`);

/** The times go into the address as the caller wrote them. */
export const getCgmReadings = (
  state: AppState,
  { startDate, endDate, interval }: { startDate: string; endDate: string; interval: string },
) =>
  callContentRaw<{ data: CgmReading[] }>(
    state,
    'GET',
    `${cgmPath(state)}?startDate=${startDate}&endDate=${endDate}&interval=${interval}`,
  );
