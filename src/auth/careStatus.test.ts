/*
 * Checks the three questions about a patient's care relation and the one about the consent
 * signature, each as a plain function of the app state. Every case builds a small state with
 * stateWith and hands it straight to the selector, so no store is started. The consent cases also
 * depend on the environment, which a mocked module supplies from a variable that the tests change.
 */
import type { AppState } from '#/store/store';
import { getConsentFormSigned, hasCareTeam, isDischarged, isSelfMode } from './careStatus';

/**
 * Jest lifts jest.mock above the imports and lets its factory use an outside variable only if the
 * name begins with "mock".
 */
let mockEnvironment = 'development';
jest.mock('#/platform/environments', () => ({
  // A getter, so that a test can change the environment after careStatus has been imported: the
  // cut-off day is worked out anew on every call.
  get ENVIRONMENT() {
    return mockEnvironment;
  },
}));

/**
 * Fills in just the fields that the selectors read, hence the cast. Without a status or a start
 * date the programme list is empty.
 */
const stateWith = (given: {
  clinic?: string | null;
  status?: string;
  enrolledStatus?: string;
  startDate?: number | string;
  consent?: boolean;
  signed?: number;
}) =>
  ({
    functionality: { patientClinicStatus: given.clinic },
    carePlan: {
      programs: given.status || given.startDate ? [{ status: given.status, startDate: given.startDate }] : [],
      enrolledStatus: given.enrolledStatus,
    },
    videoMeeting: {
      consentEntry: given.consent === undefined ? {} : { consent: given.consent },
      signedConsentList: Array(given.signed ?? 0).fill({ id: '1' }),
    },
  }) as unknown as AppState;

// A missing clinic status falls back to NORMAL through the destructuring default, but null does
// not and so counts as self mode. The programme is discharged in each row, which shows that self
// mode overrides a discharge.
test.each([
  [undefined, false],
  ['NORMAL', false],
  [null, true],
  ['CLINIC_TERMINATED_INIT', true],
  ['CLINIC_TERMINATED_AGREEMENT_SIGNED', true],
])('a clinic status of %s means self mode: %s', (clinic, selfMode) => {
  const state = stateWith({ clinic, status: 'DISCHARGED' });
  expect(isSelfMode(state)).toBe(selfMode);
  expect(isDischarged(state)).toBe(!selfMode);
});

// A discharged enrolment without any programme is no discharge, since the list must hold at least
// one.
test.each([
  [{}, false],
  [{ enrolledStatus: 'DISCHARGED' }, false],
  [{ status: 'STARTED' }, false],
  [{ status: 'DISCHARGED', enrolledStatus: 'ENROLLED' }, true],
  [{ startDate: 1, enrolledStatus: 'ENROLLED' }, false],
  [{ startDate: 1, enrolledStatus: 'DISCHARGED' }, true],
])('a discharge stands with the programme or with the enrolment: %j, %s', (given, discharged) => {
  expect(isDischarged(stateWith(given))).toBe(discharged);
  expect(hasCareTeam(stateWith(given))).toBe(!discharged);
});

/**
 * Months count from 0, so 2 is March. Local time is used because the cut-off is a local midnight
 * too.
 */
const local = (day: number, hour = 0, minute = 0) => new Date(2021, 2, day, hour, minute).getTime();

// The rows stand on both sides of the cut-off: the last minute before it needs no signature,
// midnight itself does. That is 11 March in production and 3 March elsewhere.
test.each([
  ['production', local(10, 23, 59), true],
  ['production', local(11), false],
  ['staging', local(2, 23, 59), true],
  ['staging', local(3), false],
  ['production', '2020-06-01T00:00:00Z', true],
  ['production', '2021-06-01', false],
  ['production', 'soon', false],
])('in %s a programme that began at %s needs no signature: %s', (environment, startDate, signed) => {
  mockEnvironment = environment;
  expect(getConsentFormSigned(stateWith({ startDate }))).toBe(signed);
});

// 20 March lies after both cut-offs, so it doesn't matter which environment the table above has
// left behind.
test('later programmes need a signed form, the present one or one of the history', () => {
  const startDate = local(20);
  expect(getConsentFormSigned(stateWith({}))).toBe(false);
  expect(getConsentFormSigned(stateWith({ startDate, consent: false }))).toBe(false);
  expect(getConsentFormSigned(stateWith({ startDate, consent: true }))).toBe(true);
  expect(getConsentFormSigned(stateWith({ startDate, consent: false, signed: 1 }))).toBe(true);
});
