/*
 * Provides the codes for visits and calendar events, covering method, participants, charting,
 * progress and onboarding, each list with a type derived from it.
 */
import { type Code, codes } from './codes';

export const VisitTaskStatusEnum = codes(['PENDING', 'COMPLETED']);
export type VisitTaskStatusEnum = Code<typeof VisitTaskStatusEnum>;

/**
 * IN_CLINIC and INCLINIC are distinct codes, so a test for one does not cover the other.
 */
export const VisitMethodEnum = codes(['IN_CLINIC', 'PHONE', 'VIRTUAL', 'INCLINIC']);
export type VisitMethodEnum = Code<typeof VisitMethodEnum>;

/**
 * RD_HC is a single code, whereas PatientTaskAssigneeTypeEnum keeps ASSIGNED_RD and ASSIGNED_HC
 * apart, so a role from this list can't tell which of the two applies.
 */
export const VisitParticipantRoleEnum = codes(['RD_HC', 'CA', 'MD', 'MA']);
export type VisitParticipantRoleEnum = Code<typeof VisitParticipantRoleEnum>;

export const VisitChartingStatusEnum = codes(['TODO', 'IN_PROGRESS', 'DONE']);
export type VisitChartingStatusEnum = Code<typeof VisitChartingStatusEnum>;

export const VisitStatusEnum = codes(['UPCOMING', 'START_SOON', 'WAITING', 'ONGOING', 'NO_SHOW', 'CHECKED_OUT']);
export type VisitStatusEnum = Code<typeof VisitStatusEnum>;

export const OnboardingChecklistItemEnum = codes([
  'AUTO_UPDATE_ENABLED',
  'CT_NUMBER_ADDED',
  'PATIENT_GUIDED',
  'KEYFUNCTIONS_INTRODUCED',
]);
export type OnboardingChecklistItemEnum = Code<typeof OnboardingChecklistItemEnum>;

/**
 * A meeting that has not begun has no code here, so that state has to be represented outside this
 * type.
 */
export const ZoomStatusEnum = codes(['IN_PROGRESS', 'ENDED']);
export type ZoomStatusEnum = Code<typeof ZoomStatusEnum>;

export const CalendarEvent$CalendarSource = codes(['HV_VISIT', 'CALENDAR_MEETING']);
export type CalendarEvent$CalendarSource = Code<typeof CalendarEvent$CalendarSource>;

/**
 * FOLLOW_UP and CLINIC_FOLLOW_UP are separate kinds; a substring test would merge them.
 */
export const CalendarEvent$VisitEnum = codes([
  'INIT',
  'FOLLOW_UP',
  'ADDITIONAL',
  'CLINIC_FOLLOW_UP',
  'MNT',
  'TECH',
  'TECH_ONBOARDING',
]);
export type CalendarEvent$VisitEnum = Code<typeof CalendarEvent$VisitEnum>;
