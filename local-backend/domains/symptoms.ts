/*
 * Keeps symptom logs for each patient, which come from the app or from a move that plays the care
 * team. A log sent by the app is checked for its owner and its symptoms before it is stored. Logs
 * are appended as they come, and the list route sorts a copy by creation time, since the app may
 * send an earlier time.
 */
import { type Domain, pageOf, Refused, success } from '../domain.ts';
import { type Patient, perPatient } from '../patients.ts';
import { DAY, timeOf, utcText } from '../times.ts';

interface Symptom {
  /**
   * One of these two names the symptom: a code, or the patient's own words.
   */
  symptom?: string;
  manualSymptom?: string;
  severity: string;
}

interface SymptomLog {
  id: string;
  patientId: string;
  reporterType: string;
  symptomList: Symptom[];
  createdAt: string;
}

const SEVERITIES = ['MILD', 'MODERATE', 'SEVERE', 'NOT_SURE', 'NA'];

/**
 * Written latest first and reversed when seeded, so that the list begins with the oldest, 58 days
 * ago.
 */
const SEEDED: [daysAgo: number, ...symptoms: Symptom[]][] = [
  [6, { symptom: 'HEADACHE', severity: 'MODERATE' }, { symptom: 'DIZZINESS', severity: 'MILD' }],
  [17, { manualSymptom: 'Tingling feet', severity: 'NOT_SURE' }],
  [31, { symptom: 'NAUSEA', severity: 'MILD' }, { symptom: 'LACK_OF_APPETITE', severity: 'MILD' }],
  [58, { symptom: 'REACTION_AT_INJECTION_SITE', severity: 'NA' }],
];

/**
 * A reporter type left undefined falls back to the patient, which covers requests that don't send
 * one.
 */
const logOf = (patient: Patient, symptomList: Symptom[], time: number, reporterType = 'PATIENT_REPORTED') => ({
  id: crypto.randomUUID(),
  patientId: patient.memberId,
  reporterType,
  symptomList,
  createdAt: utcText(time),
});

/** The patient's symptom logs, in the order in which they came. */
export const symptomLogsOf = perPatient((patient): SymptomLog[] =>
  patient.username === 'maria'
    ? SEEDED.map(([daysAgo, ...symptomList]) => logOf(patient, symptomList, Date.now() - daysAgo * DAY)).reverse()
    : [],
);

/**
 * Accepts a symptom with a code or own words and a listed severity. The code itself isn't compared
 * with a list.
 */
const isSymptom = ({ symptom, manualSymptom, severity }: Symptom) =>
  Boolean(symptom || manualSymptom) && SEVERITIES.includes(severity);

export const symptoms: Domain = {
  rest(routes, { patientOf }) {
    routes.post('/symptom-logs', async (context) => {
      const patient = patientOf(context);
      const { patientId, symptomList, createdAt, reporterType } = await context.req.json();
      if (patientId !== patient.memberId) throw new Refused('Not your symptoms', 403);
      // The length is checked apart, because every() is true for an empty list.
      if (!symptomList?.length || !symptomList.every(isSymptom)) throw new Refused('Not a list of symptoms');
      const log = logOf(patient, symptomList, timeOf(createdAt), reporterType);
      symptomLogsOf(patient).push(log);
      return success(context, log);
    });
    routes.post('/symptom-logs/list', async (context) => {
      const logs = symptomLogsOf(patientOf(context));
      // The sort is stable, so reversing first puts the later of two logs with the same time on
      // top. The copy keeps the stored order intact.
      const newestFirst = [...logs].reverse().sort((one, other) => other.createdAt.localeCompare(one.createdAt));
      return success(context, pageOf(newestFirst, await context.req.json()));
    });
    routes.get('/symptom-logs/:id', (context) => {
      // Looks through the patient's own logs alone, so the id of another patient's log gives 404
      // too.
      const log = symptomLogsOf(patientOf(context)).find(({ id }) => id === context.req.param('id'));
      if (!log) throw new Refused('Symptom log not found', 404);
      return success(context, log);
    });
  },

  moves: {
    'Meals and symptoms': [
      {
        name: 'symptom-noted',
        label: 'Note a symptom from a call',
        field: 'Symptom',
        // With no text entered, a default symptom is noted. The care team's reporter type sets it
        // apart from the patient's own logs.
        run({ patient, text }) {
          const noted = [{ manualSymptom: text || 'Swollen ankles', severity: 'NA' }];
          symptomLogsOf(patient).push(logOf(patient, noted, Date.now(), 'CARE_TEAM_REPORTED'));
        },
      },
    ],
  },
};
