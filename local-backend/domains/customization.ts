import { type Domain, success } from '../domain.ts';
import { perPatient, seededRandom } from '../patients.ts';
import { timeOf, utcText } from '../times.ts';

/** What the clinic and the patient have set for the app. */
export const customizationOf = perPatient(
  (): Record<string, unknown> => ({
    customized: false,
    measureVital: true,
    vitalHistory: true,
    chat: true,
    visit: true,
    visitHistory: true,
    vitalTasks: true,
    healthRecords: true,
    healthGoals: true,
    medication: true,
    exercise: true,
    foodLog: true,
    education: true,
    dexcomToken: null,
    skipRewardPopup: false,
    rewardPointsSettings: { dailyRewardTimes: 3 },
    articlePushFrequency: 'RECOMMENDED',
    medicationReminder: true,
    measurementReminder: true,
    patientClinicStatus: 'NORMAL',
  }),
);

/** The patient's continuous glucose monitor; nobody starts with one. */
export const cgmOf = perPatient(() => ({
  isCGMEnabled: false,
  cgmBrand: null as 'DEXCOM' | 'FREESTYLELIBRE' | null,
  lastSeen: null as string | null,
}));

const FIVE_MINUTES = 300_000;
const HOUR = 3_600_000;
const MOST_READINGS = 8_000;
const MEALS = [7.5, 12.5, 18.5];

/** Sugar rises for an hour after a meal and falls for two. */
function glucoseAt(time: number) {
  const date = new Date(time);
  const hour = date.getHours() + date.getMinutes() / 60;
  const rise = MEALS.map((meal) => hour - meal)
    .filter((since) => since > 0 && since < 3)
    .reduce((sum, since) => sum + 62 * (since < 1 ? since : (3 - since) / 2), 0);
  const chance = seededRandom(Math.floor(time / FIVE_MINUTES))();
  return Math.round(112 + rise + 8 * chance);
}

function glucoseBetween(from: number, until: number) {
  const step = Math.max(FIVE_MINUTES, Math.ceil((until - from) / MOST_READINGS / FIVE_MINUTES) * FIVE_MINUTES);
  const times = [];
  for (let time = Math.ceil(from / step) * step; time <= until; time += step) times.push(time);
  return times.map((time) => ({
    value: glucoseAt(time),
    user_notes: null,
    displayTime: utcText(time),
  }));
}

export const customization: Domain = {
  rest(routes, { patientOf }) {
    routes.get('/app-functions/:memberId', (context) => success(context, customizationOf(patientOf(context))));

    routes.put('/app-functions/:memberId', async (context) =>
      success(context, Object.assign(customizationOf(patientOf(context)), await context.req.json())),
    );

    routes.get('/cgm/patients/:memberId/status', (context) => success(context, cgmOf(patientOf(context))));

    routes.get('/cgm/patients/:memberId', (context) => {
      const { startDate = '', endDate = '' } = context.req.query();
      const until = Math.min(timeOf(endDate), Date.now() - HOUR);
      const isEnabled = cgmOf(patientOf(context)).isCGMEnabled;
      return success(context, { data: isEnabled ? glucoseBetween(timeOf(startDate), until) : [] });
    });
  },
};
