/*
 * Collects what the app reports, apart for each patient, with REST and GraphQL filling the same
 * two lists. An entry's id is the length of the list after the push, so the first is "1", and ids
 * stay unique only while nothing is removed.
 */
import { type Domain, success } from '../domain.ts';
import { perPatient } from '../patients.ts';

/** What the app reported of itself, for the care team's support. */
export const auditTrail = perPatient(() => ({ entries: [] as object[], phoneReports: [] as object[] }));

export const audit: Domain = {
  rest(routes, { patientOf }) {
    routes.post('/audit-trail', async (context) => {
      const { entries } = auditTrail(patientOf(context));
      entries.push(await context.req.json());
      return success(context, { id: String(entries.length) });
    });
    routes.post('/phone-report-info', async (context) => {
      const { phoneReports } = auditTrail(patientOf(context));
      phoneReports.push(await context.req.json());
      return success(context);
    });
  },
  graphql: (_services, patient) => ({
    auditTrailCreate: ({ record }) => {
      if (!patient) return null;
      const { entries } = auditTrail(patient);
      entries.push(record as object);
      return { __typename: 'CreateOneAuditRecordPayload', recordId: String(entries.length) };
    },
    // Without a patient the report is echoed but not kept, whereas `auditTrailCreate` answers
    // null.
    uploadPhoneReport: (report) => {
      if (patient) auditTrail(patient).phoneReports.push(report);
      return { __typename: 'PhoneReportInfo', ...report };
    },
  }),
};
