/*
 * Holds one record of app settings for each patient, starting from values that depend on the
 * username, and lets the app read and change it. The record is shared: signing the clinic's
 * agreement in the consent domain writes patientClinicStatus into it.
 */
import { type Domain, success } from '../domain.ts';
import { perPatient } from '../patients.ts';

/** What the clinic and the patient have set for the app. */
export const customizationOf = perPatient(
  ({ username }): Record<string, unknown> => ({
    customized: username === 'edith',
    measureVital: true,
    vitalHistory: true,
    chat: true,
    visit: true,
    visitHistory: true,
    vitalTasks: true,
    healthRecords: true,
    healthGoals: true,
    medication: true,
    // In the usual layout it only decides whether the home page offers tracking.
    exercise: username === 'wendy',
    foodLog: true,
    education: true,
    dexcomToken: username === 'dana' ? { tokenStatus: 'VALID' } : null,
    skipRewardPopup: username !== 'nora',
    rewardPointsSettings: { dailyRewardTimes: 3, pointsPerMeasure: 5 },
    articlePushFrequency: 'RECOMMENDED',
    medicationReminder: true,
    measurementReminder: true,
    patientClinicStatus: username === 'selma' ? 'CLINIC_TERMINATED_AGREEMENT_SIGNED' : 'NORMAL',
  }),
);

export const customization: Domain = {
  rest(routes, { patientOf }) {
    routes.get('/app-functions/:memberId', (context) => success(context, customizationOf(patientOf(context))));

    // Merges the body into the kept record and answers with the whole record. The merge is
    // shallow: sending rewardPointsSettings with only dailyRewardTimes drops pointsPerMeasure.
    routes.put('/app-functions/:memberId', async (context) =>
      success(context, Object.assign(customizationOf(patientOf(context)), await context.req.json())),
    );
  },
};
