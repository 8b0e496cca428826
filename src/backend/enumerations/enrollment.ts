/*
 * Defines the texts for enrolling patients: what a user does, the state that is recorded, the
 * remote variant and the bulk upload of patients.
 */
import { type Code, codes } from './codes';

/**
 * Actions and statuses are worded differently, as in 'ENROLL' and 'ENROLLED'. Only
 * 'CONSENT_SUBMIT' is in both sets, so an action cannot in general be stored as a status.
 */
export const EnrollmentActionEnum = codes([
  'ENROLL',
  'REJECT',
  'SAVE_DRAFT',
  'SEND_INVITE',
  'ASSIGN_DEVICE',
  'CONSENT_SUBMIT',
]);
export type EnrollmentActionEnum = Code<typeof EnrollmentActionEnum>;

export const EnrollmentStatusEnum = codes([
  'DRAFT_SAVED',
  'ENROLLED',
  'REJECTED',
  'CONSENT_SUBMIT',
  'DEVICE_ASSIGNED',
  'COMPLETED',
]);
export type EnrollmentStatusEnum = Code<typeof EnrollmentStatusEnum>;

export const RemoteEnrollmentStatusEnum = codes(['INIT', 'REFERRED', 'TBD', 'CONFIRMED', 'COMPLETED', 'EXCLUDED']);
export type RemoteEnrollmentStatusEnum = Code<typeof RemoteEnrollmentStatusEnum>;

export const PatientUploadJobStatus = codes(['INIT', 'PROCESSING', 'DONE']);
export type PatientUploadJobStatus = Code<typeof PatientUploadJobStatus>;

/**
 * The outcome of an upload, apart from the job's progress in `PatientUploadJobStatus`. The two
 * sets share 'INIT', which therefore compares as equal across them.
 */
export const PatientUploadResult = codes(['INIT', 'INSERT', 'ASSOCIATE', 'FAILED', 'DUPLICATED']);
export type PatientUploadResult = Code<typeof PatientUploadResult>;
