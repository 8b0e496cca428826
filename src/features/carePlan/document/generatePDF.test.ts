import type { CarePlanEntry } from '#/api/records/carePlanRecords';
import { abandonOpenRequests } from '#/api/transport/openRequests';
import { ClinicGoalEnum } from '#/backend/enumerations/app';
import { contentOf, listFiles } from '#/platform/doubles/files';
import * as converter from '#/platform/doubles/htmlToPdf';
import { DOCUMENT_FOLDER } from '#/platform/filePaths';
import { settled } from '#/testing/localBackend';
import { signedInApp } from '#/testing/signedInApp';
import { createTestApp } from '#/testing/testApp';
import { loadMyCarePlan } from '../carePlanDocument';
import { CLINICAL_GOALS } from './clinicalGoals';
import { carePlanHtml } from './generatePDF';
import { formatted } from './markup';

const NOW = new Date(2026, 5, 9, 12).getTime();

/** The document's words, with a bar wherever a line ends. */
const wordsOf = (entry: CarePlanEntry) =>
  carePlanHtml(entry, NOW)
    .replace(/<\/(div|h2|li|td)>/g, '|')
    .replace(/<[^>]+>/g, '')
    .replace(/\s+/g, ' ')
    .replace(/\|+/g, '|');

const headingsOf = (entry: CarePlanEntry) =>
  [...carePlanHtml(entry, NOW).matchAll(/<h2[^>]*>([^<]*)/g)].map(([, title]) => title).slice(2);

const EVERY_SECTION: CarePlanEntry = {
  profile: {},
  enrolledProgram: { vitals: [] },
  healthCondition: { healthConditions: [] },
  diseaseHistory: { diseaseHistory: [] },
  clinicGoal: { doc: { clinicalGoals: [] } },
  behaviorGoal: { doc: { behaviorGoals: [] } },
  medication: {},
  nutrition: {},
  lifeStyle: { doc: {} },
};

test('a plan of a visit has its own order and leaves daily life out; an empty plan has no section', () => {
  const goals = 'Clinical Goal, Vitals Monitoring Goal, Stage of Behavior Change';
  expect(headingsOf(EVERY_SECTION).join(', ')).toBe(
    `${goals}, Behavioral Goal, Medication, Nutrition, Lifestyle, Social Support, Disease History, Diagnosis and Health Conditions`,
  );
  expect(headingsOf({ ...EVERY_SECTION, visit: { id: 'v', visitType: 'MNT', visitSummary: '' } }).join(', ')).toBe(
    `Diagnosis and Health Conditions, Disease History, ${goals}, Social Support, Medication`,
  );
  expect(headingsOf({ medicationList: [{ name: 'Aspirin' }] })).toEqual([]);
  expect(wordsOf(EVERY_SECTION)).not.toMatch(/undefined|null|NaN|false/);
});

const history = (item: object) => ({ diseaseHistory: { diseaseHistory: [item] } });

test.each<[CarePlanEntry, string]>([
  [{}, '-- --|-- y/o Female MRN: -- Ht: -- Wt: -- Enrolled programs: -- Vitals: --|'],
  [
    { profile: { birthday: '1960-06-10', gender: 'M', height: { value: 178, unit: 'cm' } } },
    '65 y/o Male MRN: -- Ht: 178cm',
  ],
  [{ enrolledProgram: { vitals: [{ type: 'PO' }, { type: 'CGM' }] } }, 'Vitals: SpO2, CGM|'],
  [
    { enrolledProgram: { vitals: [{ type: 'TM' }, { type: 'BG' }, { type: 'HS', target: 2, repeat: 'WEEKLY' }] } },
    'Goal|Blood Glucose|--|Weight|2 times per week|Stage of Behavior Change|--|',
  ],
  [{ source: 'MIGRATION', careTeamMembers: ['Al Day'] }, '|Al Day|Stay in touch'],
  [{ source: 'VISIT', careTeamMembers: ['Al Day'] }, 'Care Team|Stay in touch'],
  [
    { visit: { visitType: 'TECH', visitSummary: 'Fine', startTime: '2026-06-02T03:00:00' } },
    'Visit Summary - Tech Support 06/01/2026|Fine|',
  ],
  [
    history({ disease: 'HYPERLIPIDEMIA', yearsWithCondition: 3, isTakingMedication: false, hasSeenSpecialist: true }),
    'Hyperlipidemia|Years with this condition: 3 years|Patient is not taking medication|Patient sees a specialist for this condition|Specialist name and contact: --|Other treatment and notes: |',
  ],
  [
    history({ disease: 'PRE_DIABETES', hasTestedBefore: false, hasSeenDoctor: null, treatmentTypes: [] }),
    'Pre Diabetes|Years with this condition: -- year|Patient has not tested home BG in the past|Measure Frequency: -- times per day|Current treatment: N/A|',
  ],
  [
    {
      clinicGoal: {
        doc: { clinicalGoals: [{ condition: 'COVID', customContent: 'Rest' }, { condition: 'constructor' }] },
      },
    },
    'Clinical Goal|Covid|Rest|Program Description',
  ],
  [
    { medication: {}, medicationList: [{ name: 'A', status: 'NOT_SURE', frequency: 'HOURLY', dosage: '5 mg' }] },
    'Prescribed Medication|A A; --; Uncertain; ; 5 mg; --; |',
  ],
  [
    { visit: { visitType: 'INITIAL' }, medication: { note: 'n' }, medicationList: [{ name: 'A' }] },
    'Obtain Patient Consent for Medication Reminders|--|Program Description',
  ],
  [
    {
      behaviorGoal: {
        doc: {
          behaviorGoals: [
            { category: 'DIET', behaviorGoalValue: 'a' },
            { customCategory: '10', behaviorGoalValue: 'b' },
            { category: 'DIET', behaviorGoalValue: 'c' },
          ],
        },
      },
    },
    'Diet|a|c|10|b|',
  ],
  [{ nutrition: { doc: { intake: [null, { meal: 'LUNCH' }] } } }, 'Nutrition|Lunch|Time Range: --|'],
  [{ nutrition: { doc: { previousDiets: ['ATKINS', 'KETO'] } } }, 'Regimens: Atkins diet,Keto diet|'],
  [
    { lifeStyle: { doc: { smokingHistory: { activityValue: 5 }, drinkingHistory: { smokingOrDrinking: true } } } },
    'Eating Routine: |Food Accessibility: --|Does Patient Smoke? No|Does Patient Drink? Yes, -- times per day, --, --|',
  ],
])('%j reads "%s"', (entry, words) => {
  expect(wordsOf(entry)).toContain(words);
});

test('the goals’ texts lie under the back end’s codes', () => {
  const without = Object.keys(ClinicGoalEnum).filter((code) => !CLINICAL_GOALS[code]);
  expect(without.sort()).toEqual(['CHOOSE_THE_OPTIONS', 'WEIGHT_REDUCTION_6', 'WEIGHT_REDUCTION_7']);
  expect(CLINICAL_GOALS.CONGESTIVE_HEART_FAILURE_11).toBe(CLINICAL_GOALS.BLOOD_PRESSURE_MANAGEMENT_1);
  expect(CLINICAL_GOALS.CONGESTIVE_HEART_FAILURE_20).toBe(CLINICAL_GOALS.WEIGHT_REDUCTION_5);
});

test.each([
  ['<p style="x:url(y)" onclick=go()>A&nbsp;<B>b</p>', '<p>A&nbsp;<b>b</b></p>'],
  ['</div>A<img src="http://x/y"><ul><li>b', 'A<ul><li>b</li></ul>'],
  ['<script>go()</script><!--', '&lt;script&gt;go()&lt;/script&gt;&lt;!--'],
  ['if a <b and c > d', 'if a &lt;b and c &gt; d'],
])('the summary %s keeps its formatting and nothing else', (stored, printed) => {
  expect(formatted(stored).source).toBe(printed);
});

describe('fetching the plan', () => {
  async function fetched(username = 'maria', isHV = true) {
    const { store } = signedInApp(isHV, username, { netInfo: { isConnected: true } }).app;
    await store.dispatch(loadMyCarePlan());
    await settled();
    const { loadingCarePlan, carePlanPdf } = store.getState().videoMeeting;
    return { loadingCarePlan, carePlanPdf };
  }
  afterEach(() => jest.restoreAllMocks());

  test('ends with its file, or with none where there is no plan or the writing fails', async () => {
    const { carePlanPdf = '' } = await fetched();
    expect(new TextDecoder().decode(contentOf(carePlanPdf))).toContain('Maria Lopez');
    expect(await fetched('linh')).toEqual({ loadingCarePlan: false, carePlanPdf: '' });
    expect(await fetched('maria', false)).toEqual({ loadingCarePlan: false, carePlanPdf: undefined });
    jest.spyOn(converter, 'convert').mockRejectedValue(new Error('No space left'));
    expect(await fetched()).toEqual({ loadingCarePlan: false, carePlanPdf: '' });
  });

  test('the file goes with its patient, also one that was finished only then', async () => {
    await fetched();
    createTestApp().store.dispatch({ type: 'APP::LOGOUT_RESET' });
    await settled();
    expect(await listFiles(DOCUMENT_FOLDER)).toEqual([]);

    const { convert } = converter;
    jest.spyOn(converter, 'convert').mockImplementation(async (request) => {
      abandonOpenRequests();
      return convert(request);
    });
    expect((await fetched()).carePlanPdf).toBe('');
    expect(await listFiles(DOCUMENT_FOLDER)).toEqual([]);
  });
});
