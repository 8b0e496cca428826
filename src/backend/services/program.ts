/*
 * Binds admin programs and enrolled programs to their base paths. Only enrolled programs add a
 * call, which puts vitals under the id of one enrollment.
 */
import { asReceived, put, service } from '../core/operation';
import { AdminProgramClass, EnrolledProgramClass } from '../records/program';

export const adminProgram = service('AdminProgram', '/v1/hv/admin-programs', AdminProgramClass);

export const enrolledProgram = service('EnrolledProgram', '/v1/hv/enrolled-programs', EnrolledProgramClass, {
  addVitals: put('/{id}/add-vital', 'request', asReceived),
});
