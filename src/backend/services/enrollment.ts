/*
 * Binds three record classes to base paths under /v1/hv and exports one service object for each.
 * An entry in the last argument adds an operation, given by verb, path, body argument and the
 * reader for its answer. In the job manager, details alone needs a jobId in its path.
 */
import { get, one, pageOf, post, service } from '../core/operation';
import {
  EnrollmentRequestClass,
  PatientUploadJobDetailsClass,
  PatientUploadJobManagerClass,
  RemoteEnrollmentClass,
} from '../records/enrollment';
import { PatientInsuranceClass } from '../records/insurance';

/**
 * Pages hold PatientInsuranceClass, not the EnrollmentRequestClass the service is bound to.
 */
export const enrollmentRequest = service('EnrollmentRequest', '/v1/hv/enrollment-request', EnrollmentRequestClass, {
  listInsuranceProvider: post('/insurance-provider', 'request', pageOf(PatientInsuranceClass)),
});

export const remoteEnrollment = service('RemoteEnrollment', '/v1/hv/remoteEnrollments', RemoteEnrollmentClass);

export const patientUploadJobManager = service(
  'PatientUploadJobManager',
  '/v1/hv/patient-upload-job-manager',
  PatientUploadJobManagerClass,
  {
    createJob: post('/create-job', 'request', one(PatientUploadJobManagerClass)),
    latestJob: get('/latest-job', one(PatientUploadJobManagerClass)),
    details: get('/{jobId}/details', one(PatientUploadJobDetailsClass)),
  },
);
