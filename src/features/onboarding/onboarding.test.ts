import type { ListedVisit } from '#/features/carePlan/visitList';
import { translator } from '#/i18n/translator';
import { pendingNotifications } from '#/platform/doubles/localNotifications';
import { createTestApp } from '#/testing/testApp';
import { withField } from './answerRules';
import { countdownText, getRemindText, getTodayLatestValidAppointment, remindOfVisit } from './firstVisits';
import { type Field, NO_ANSWERS, type QuestionId } from './questionnaire';
import { getCandidateQuestions, getPreQuestion, listAfter, questionAfterSkip } from './questionOrder';

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const EVENING = new Date(2026, 5, 9, 20).getTime();

beforeAll(() => translator.start());
afterEach(() => jest.useRealTimers());

describe('the visits before enrolment', () => {
  test.each([
    ['one that is late, but not missed', [-15, 10], false, 0],
    ['a missed one while the next is far off', [-60, 31], false, 0],
    ['the next once it can be joined', [-60, 30], false, 1],
    ['past several missed ones', [-300, -60, 5, 20], false, 2],
    ['the one being called', [-60, 5], true, 0],
  ])('the current one is %s', (_name, minutes, calling, expected) => {
    const open = minutes.map((at, id) => ({ id: `${id}`, appointmentAt: EVENING + at * MINUTE }) as ListedVisit);
    const meeting = { calling, visitId: '0', meetingStatus: 'MEETING_STATUS_IDLE' };
    expect(getTodayLatestValidAppointment(open, meeting, EVENING)).toBe(open[expected]);
  });

  test.each([
    [36 * HOUR, '2 days', '1 days'],
    [12 * HOUR, '12 hours', '12 hours'],
    [HOUR - 1, '59 minutes', '59 minutes'],
    [59_999, '59 seconds', '59 seconds'],
  ])('%d ms ahead the card says %s and the list %s', (left, onCard, inList) => {
    expect(getRemindText(EVENING + left, EVENING)).toBe(`Your visit will start in ${onCard}`);
    expect(countdownText(left)).toBe(`Your visit will start in ${inList}`);
  });

  test('the reminders follow a visit that is moved, and go with one that is cancelled', () => {
    jest.useFakeTimers({ now: EVENING });
    const { store } = createTestApp();
    const remindersOf = (start: number | null) => {
      store.dispatch(remindOfVisit(start));
      const { scheduledNotifications } = store.getState().notifications;
      expect([...pendingNotifications.keys()]).toEqual(scheduledNotifications.map(({ id }) => id));
      return scheduledNotifications.map(({ expiresAt }) => (expiresAt - EVENING) / MINUTE);
    };
    expect(remindersOf(EVENING + 25 * HOUR)).toEqual([60, 1490]);
    expect(remindersOf(EVENING + 25 * HOUR)).toEqual([60, 1490]);
    expect(remindersOf(EVENING + 2 * HOUR)).toEqual([110]);
    expect(remindersOf(null)).toEqual([]);
  });
});

describe('the health screening', () => {
  const all = getCandidateQuestions(['OTHERS', 'BLOOD_OXYGEN_CONTROL', 'BLOOD_GLUCOSE_MANAGEMENT']);
  const details: Field = { key: 'evaluations', value: [] };

  test.each<[QuestionId, QuestionId]>([
    ['BG_Q8_SEEN_SPECIALIST', 'BO_Q2_DISEASE'],
    ['BO_Q5_TEST_REGULARLY', 'BO_Q7_TREATMENT'],
  ])('skipping %s leads to %s, also after an earlier "No"', (question, next) => {
    const afterNo = listAfter(all, question, details, false);
    expect(afterNo).toHaveLength(all.length - 1);
    expect([all, afterNo].map((list) => questionAfterSkip(question, list))).toEqual([next, next]);
    expect(listAfter(afterNo, question, details, true)).toEqual(all);
  });

  test('a condition that is denied and then owned up to gets its questions back in place', () => {
    const without = listAfter(all, 'BG_Q2_PRE_DIABETES', { key: 'diabetesAns', value: 'NEITHER' });
    expect(getPreQuestion('BO_Q2_DISEASE', without)).toBe('BG_Q2_PRE_DIABETES');
    expect(getPreQuestion('BO_Q2_DISEASE', all)).toBe('BG_Q8_SEEN_SPECIALIST');
    expect(listAfter(without, 'BG_Q2_PRE_DIABETES', { key: 'diabetesAns', value: 'DIABETES' })).toEqual(all);
  });

  const sugar = (value: 'DIABETES' | 'PRE_DIABETES' | 'NEITHER'): Field => ({ key: 'diabetesAns', value });
  const detailed = { name: 'DIABETES', yearsWithCondition: '3' } as const;
  const years: Field = { key: 'evaluations', value: [detailed] };
  const heart: Field = { key: 'otherAreaAns', value: ['CONGESTIVE_HEART_FAILURE'] };
  const YEARS = 'BG_Q3_YEARS_WITH_CONDITION';

  test.each<[string, Field[], Field, object[], string]>([
    ['the same condition again', [sugar('DIABETES'), years], sugar('DIABETES'), [detailed], ''],
    ['another condition', [sugar('DIABETES'), years], sugar('PRE_DIABETES'), [{ name: 'PRE_DIABETES' }], YEARS],
    ['a condition denied before', [sugar('NEITHER')], sugar('DIABETES'), [{ name: 'DIABETES' }], YEARS],
    ['heart failure', [], heart, [{ name: 'OBESITY' }, { name: 'CONGESTIVE_HEART_FAILURE' }], 'HS_Q5_TEST_REGULARLY'],
    [
      'other areas',
      [sugar('DIABETES'), heart],
      { key: 'areasOfImprovement', value: ['BLOOD_OXYGEN_CONTROL'] },
      [],
      'BO_Q2_DISEASE',
    ],
  ])(
    'answering %s keeps the details and the extra questions in step',
    (_name, earlier, answer, evaluations, currentQuestion) => {
      const held = earlier.reduce((answers, field) => withField(answers, field, false), NO_ANSWERS);
      expect(held.candidateQuestions).toEqual([]);
      expect(withField(held, answer, true)).toMatchObject({ evaluations, currentQuestion });
    },
  );
});
