import * as cgmApi from '#/api/cgmApi';
import { setClock } from '#/testing/measureFormTesting';
import { phone } from '#/testing/measurementsTesting';
import { customizationOf } from '../../../local-backend/domains/customization';
import { authorizeUrlOf, callbackUrlOf, finishLinking } from './cgmLink';
import { selectCgmTimeRange } from './cgmNewSlice';

beforeEach(() => {
  setClock(new Date(2026, 2, 9, 10).getTime());
  jest.spyOn(console, 'log').mockImplementation(() => {});
});

afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

function wearer(options: Parameters<typeof phone>[0] = {}) {
  const { app, ...others } = phone({ username: 'dana', ...options });
  return { ...others, getState: app.store.getState, cgm: () => app.store.getState().cgmNew };
}

test('the window and the whole of yesterday, which had 23 hours, come from two requests', async () => {
  const asked = jest.spyOn(cgmApi, 'cgmChartData');
  const { dispatch, cgm } = wearer();
  await dispatch(selectCgmTimeRange('6_HOURS'));
  expect(asked.mock.calls.map((call) => call.slice(1))).toEqual([
    ['2026-03-09T11:00:00', '2026-03-09T17:00:00', true, false],
    ['2026-03-08T08:00:00', '2026-03-09T06:59:59', false, true],
  ]);
  const { rawData = [], cgmRealGoal } = cgm().cgmData;
  expect([rawData.length, rawData[0].localTime, cgmRealGoal]).toEqual([73, '2026-03-09T04:00:00', { value: 75 }]);
});

test('shares are of the five bands alone, from very high to very low', async () => {
  const amounts = { TBR_LEVEL_1: 100, TIR: 600, GMI: 7, TAR_LEVEL_1: 300.4 };
  const metrics = Object.entries(amounts).map(([metricName, value]) => ({ metricName, values: { value } }));
  const context = { patientContext: { thresholds: { TIR: { lowerBound: 70, goalValue: 70 } } } };
  jest.spyOn(cgmApi, 'cgmChartData').mockResolvedValue({ code: 200, data: { metrics, context } });
  const { dispatch, cgm } = wearer();
  await dispatch(selectCgmTimeRange());
  expect(cgm().cgmData.metrics?.map(({ value }) => value.toFixed(3))).toEqual([
    '0.000',
    '29.988',
    '59.976',
    '9.996',
    '0.000',
  ]);
});

test('a late answer for a window that was replaced is dropped, and a failure keeps what is shown', async () => {
  const { dispatch, cgm, backend } = wearer();
  backend.faults.add({ kind: 'delay', path: '/cgm/reading', milliseconds: 100, times: 2 });
  await Promise.all([dispatch(selectCgmTimeRange('3_HOURS')), dispatch(selectCgmTimeRange('24_HOURS'))]);
  expect(cgm().cgmData.rawData).toHaveLength(289);

  jest.spyOn(cgmApi, 'cgmChartData').mockResolvedValue({ code: 200, data: { rawData: [] } });
  await dispatch(selectCgmTimeRange());
  expect(cgm()).toMatchObject({ loading: false, loadError: expect.any(Error) });
  expect(cgm().cgmData.rawData).toHaveLength(289);
});

test('the GraphQL back end leaves no spinner turning', async () => {
  const { dispatch, cgm } = wearer({ isHV: false });
  await dispatch(selectCgmTimeRange());
  expect(cgm()).toMatchObject({ loading: false, lastLoadTime: null });
});

describe('linking', () => {
  /** Goes through the vendor's pages as a phone's web view does, up to the redirect. */
  async function signInAtVendor(answer: string, state?: string) {
    const eli = wearer({ username: 'eli' });
    const present = () => ({ ...eli.getState(), chat: { ...eli.getState().chat, userUUID: eli.patient.memberId } });
    const signedIn = present();
    const page = await fetch(authorizeUrlOf(signedIn));
    const [, action, sent] = /action="(.*?)"[\s\S]*?name="state" value="(.*?)"/.exec(await page.text()) ?? [];
    const decision = new URL(`${action}?state=${state ?? sent}&answer=${answer}`, authorizeUrlOf(signedIn));
    const redirect = (await fetch(decision.href)).headers.get('location') ?? '';
    return {
      redirect,
      callbackUrl: callbackUrlOf(signedIn),
      finish: (address = redirect) => finishLinking(address)(eli.dispatch, present),
      faults: eli.backend.faults,
      token: () => customizationOf(eli.patient).dexcomToken,
    };
  }

  test("the vendor's redirect links the account, also when the phone calls it twice", async () => {
    const { finish, token } = await signInAtVendor('allow');
    expect([await finish(), token(), await finish()]).toEqual([true, { tokenStatus: 'VALID' }, true]);
  });

  test('a code that the vendor didn’t give links nothing', async () => {
    const { finish, redirect } = await signInAtVendor('allow');
    expect(await finish(redirect.replace('code=', 'code=0'))).toBe(false);
  });

  test('an account whose link lost its answer is linked', async () => {
    const { finish, faults } = await signInAtVendor('allow');
    faults.add({ kind: 'lose-answer', path: 'partner-callback', times: 1 });
    expect(await finish()).toBe(true);
  });

  test.each([
    ['a refusal', 'deny', undefined, ''],
    ["somebody else's sign-in", 'allow', '1018', ''],
    ['a sign-in without a state', 'allow', '', ''],
    ['a second state', 'allow', undefined, '&state=1018'],
  ])('%s fails, and the back end hears nothing of it', async (_what, answer, state, more) => {
    const handOver = jest.spyOn(cgmApi, 'handOverCallback');
    const { finish, redirect } = await signInAtVendor(answer, state);
    expect(await finish(redirect + more)).toBe(false);
    expect(handOver).not.toHaveBeenCalled();
  });

  test('an address that only begins like the callback gets no token', async () => {
    const { finish, callbackUrl } = await signInAtVendor('allow');
    expect(await finish(`${callbackUrl}/../elsewhere?code=1&state=1019`)).toBeNull();
  });
});
