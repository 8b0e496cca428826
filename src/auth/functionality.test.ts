/*
 * Runs the customisation settings against a test app whose fetch is replaced by canned envelopes.
 * A test sets the answers with answer, builds the store with start, triggers a load or a change,
 * and then compares the state and the requests that went out. Loads aren't awaited by their
 * callers, so settled has to run before the state is read.
 */
import { FONT_STYLES } from '#/components/theme/fontStyles';
import { changeNavMode } from '#/navigation/navService';
import { analyticsModule } from '#/platform/analyticsModule';
import { settled } from '#/testing/localBackend';
import { createTestApp } from '#/testing/testApp';
import {
  refreshCgmStats,
  toggleFunction,
  updateFontSize,
  updateMeasurementReminder,
  updateMedicationReminder,
} from './functionalitySlice';

/** Answers every request with the envelope given for its method. */
function answer(envelopes: Record<string, object>) {
  // Grows as requests go out, so a test can keep the array and look at it later.
  const sent: { method?: string; body?: unknown }[] = [];
  globalThis.fetch = (async (_address: string, { method = 'GET', body }: RequestInit) => {
    sent.push({ method, body: body && JSON.parse(String(body)) });
    // The refusal sits in the envelope: the HTTP status is 200 either way. A method without an
    // envelope is answered with code 500.
    return new Response(JSON.stringify(envelopes[method] ?? { code: 500 }));
  }) as typeof fetch;
  return sent;
}

/**
 * The given settings go in under functionality; the user id is base64 of "accounts:" and the
 * member id.
 */
const start = (functionality = {}, isLoggedIn = true) => {
  const { dispatch, getState } = createTestApp({
    functionality,
    auth: { isLoggedIn, user: { id: btoa('accounts:1') } },
    netInfo: { isConnected: true },
  }).store;
  return { dispatch, state: () => getState().functionality };
};

beforeEach(() => {
  jest.spyOn(console, 'log').mockImplementation(() => {});
});

test('a refused load leaves everything as the patient set it', async () => {
  answer({ GET: { code: 500, msg: 'Refused', data: null } });
  const { state } = start({ customized: true, patientClinicStatus: 'CLINIC_TERMINATED_INIT' });
  // The state is compared with itself before the load, so a refusal may not even reset a field to
  // its default.
  const before = state();
  refreshCgmStats();
  await settled();
  expect(state()).toEqual(before);
});

// The record carries an access token and an unknown field. The state keeps only the token's status
// and drops the unknown field; analytics gets the unknown field but no token at all.
test('the customisation is taken over, but the vendor’s token stays out of the app and of analytics', async () => {
  const tracked = jest.spyOn(analyticsModule, 'trackWithProperties');
  const dexcomToken = { tokenStatus: 'VALID', accessToken: 'vendor-secret' };
  answer({ GET: { code: 200, data: { customized: true, chat: false, dexcomToken, unknown: 1 } } });
  const { state } = start({ fontSize: 'LARGE' });
  refreshCgmStats();
  await settled();
  // education is missing from the record and keeps its default, and the font size is a setting of
  // the phone that the record doesn't touch.
  expect(state()).toMatchObject({ customized: true, chat: false, education: true, fontSize: 'LARGE' });
  expect(state().dexcomToken).toEqual({ tokenStatus: 'VALID' });
  expect(state()).not.toHaveProperty('unknown');
  const [[, reported]] = tracked.mock.calls.filter(([event]) => event === 'EVENT_LOAD_APP_CUSTOMIZATION_SUCCESS');
  expect(reported).toEqual({ res: { code: 200, data: { customized: true, chat: false, unknown: 1 } } });
});

// An empty record resets the settings, the font size included. Both loads get this same envelope,
// so the monitor's entry must still exist afterwards, though its fields may be empty.
test('a patient without a customisation has the standard app, with their glucose monitor', async () => {
  answer({ GET: { code: 200, data: {} } });
  const { state } = start({ customized: true, chat: false, fontSize: 'LARGE', cgmStatus: { cgmBrand: 'DEXCOM' } });
  refreshCgmStats();
  await settled();
  expect(state()).toMatchObject({ customized: false, chat: true, fontSize: 'NORMAL' });
  expect(state().cgmStatus).toBeDefined();
});

// A refusal leaves the reminder at its default, true. The body carries all three settings, not
// just the changed one, because each save sends them together.
test.each([
  ['accepted', 200, false],
  ['refused', 500, true],
])('a reminder changes only when the back end has %s it', async (_, code, medicationReminder) => {
  const sent = answer({ PUT: { code, data: null } });
  const { dispatch, state } = start({ measurementReminder: false });
  await dispatch(updateMedicationReminder(false));
  expect(sent).toEqual([
    {
      method: 'PUT',
      body: { articlePushFrequency: 'RECOMMENDED', medicationReminder: false, measurementReminder: false },
    },
  ]);
  expect(state().medicationReminder).toBe(medicationReminder);
});

// Both are dispatched before either is answered. The second body can only hold the first change if
// it is built after that change has reached the state.
test('of two reminders changed at once, the second request keeps the first change', async () => {
  const sent = answer({ PUT: { code: 200, data: null } });
  const { dispatch, state } = start();
  await Promise.all([dispatch(updateMedicationReminder(false)), dispatch(updateMeasurementReminder(false))]);
  expect(sent.at(-1)?.body).toMatchObject({ medicationReminder: false, measurementReminder: false });
  expect(state()).toMatchObject({ medicationReminder: false, measurementReminder: false });
});

// The reply deliberately contradicts the switch: exercise goes from true to false at once, false
// is sent, and the back end's true wins in the end.
test('a switch flips at once and follows the back end’s answer', async () => {
  const sent = answer({ PUT: { code: 200, data: { exercise: true } } });
  const { dispatch, state } = start();
  dispatch(toggleFunction('exercise'));
  expect(state().exercise).toBe(false);
  await settled();
  expect(sent).toEqual([{ method: 'PUT', body: { exercise: false } }]);
  expect(state().exercise).toBe(true);
});

// The new style is laid over the old one. EXTRA_LARGE has no f26, so the entry that SMALL brought
// in remains.
test('text sizes follow the choice; the one size that only small text has stays', () => {
  const { dispatch, state } = start();
  dispatch(updateFontSize('SMALL'));
  dispatch(updateFontSize('EXTRA_LARGE'));
  expect(state().fontStyle).toEqual({ ...FONT_STYLES.EXTRA_LARGE, f26: { fontSize: 26, lineHeight: 30 } });
});

// Guest mode must send nothing. Patient mode asks for at least two things, the customisation and
// the glucose monitor; that both are refused here makes no difference to the count.
test('entering patient mode loads the settings anew', async () => {
  const sent = answer({});
  start({}, false);
  changeNavMode('guest');
  expect(sent).toEqual([]);
  changeNavMode('patient');
  await settled();
  expect(sent.filter(({ method }) => method === 'GET').length).toBeGreaterThanOrEqual(2);
});
