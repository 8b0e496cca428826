/*
 * Runs the scale session against simulated devices and a real store, with fake timers instead of
 * waiting. A test opens the measure page through `openPage`, moves the clock with `pass`, and
 * reads three things: the session's state, the reported results and the records offered from the
 * scale's memory. Much of it concerns what happens after the page has gone, when the session lives
 * on just to fetch the memory. Events raised by hand stand for a scale that goes on talking when
 * nobody should be listening.
 */
import { Platform } from 'react-native';
import { DeviceSdkBridge } from '#/devices/sdk/DeviceSdkBridge';
import { setPreferredUnit } from '#/measurement/unitSelectionSlice';
import { raiseDeviceEvent } from '#/platform/deviceEvents';
import { SIMULATED_ADDRESSES } from '#/platform/simulator/deviceSdk';
import * as persistence from '#/store/persistence';
import { pass, phoneWithDevices, tracked } from '#/testing/sessionsTesting';
import * as rd6 from '../rd6/measureWithRD6Slice';
import { dismissErrorMessage, endMeasurement, prepareForMeasurement } from './measureWithWL4Slice';

const { WL4Module, WL6Module, HSProfileModule: HS } = DeviceSdkBridge;

/**
 * Starts the session at once, so the time a test passes counts from the opening of the page. The
 * state is read through functions because each dispatch replaces it; a copy taken here would go
 * stale.
 */
function openPage(model: string, scene: Parameters<typeof phoneWithDevices>[1]) {
  const phone = phoneWithDevices({ HS: model }, scene);
  phone.dispatch(prepareForMeasurement());
  return {
    ...phone,
    session: () => phone.getState().measureWithWL4,
    offered: () => phone.getState().measurements.HS.offlineMeasurementsFromDevice,
    /** The result page takes the measure page's place. */
    async untilResult() {
      // Counts from the results already there, so it also works for a second weighing on the same
      // phone. It gives up after 200 steps of 0.1 s, which is 20 s, and ends the page even then; a
      // missing result shows in the test's own expectations.
      const before = phone.results().length;
      for (let tick = 0; tick < 200 && phone.results().length === before; tick++) await pass(0.1);
      phone.dispatch(endMeasurement());
    },
  };
}

beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(console, 'log').mockImplementation(() => {});
});

afterEach(() => {
  // Also puts back the `Platform.OS` that the suites replace, so the tests further down run on the
  // default system.
  jest.restoreAllMocks();
  jest.useRealTimers();
});

describe.each([
  ['WL4', 'ios'],
  ['WL4', 'android'],
  ['WL6', 'ios'],
  ['WL6', 'android'],
] as const)('a %s on %s', (model, os) => {
  beforeEach(() => {
    jest.replaceProperty(Platform, 'OS', os);
  });

  test('weighs, hands its memory over when the page has gone, and has nothing to hand over the next time', async () => {
    const page = openPage(model, 'weights in the scale');
    await pass(7);
    expect(page.session()).toMatchObject({ connected: true, measuring: true });
    await page.untilResult();
    expect(page.results()).toMatchObject([{ value: { weight: 77.6 }, unit: 'kg', deviceModel: model }]);

    await pass(3);
    // A day has 86,400,000 ms. Rounding absorbs the few seconds of the weighing, so a record
    // 1.0001 days old counts as 1. A wrong unit for Android's seconds would show up here at once.
    const days = ({ measuredAt }: { measuredAt: number }) => Math.round((Date.now() - measuredAt) / 86_400_000);
    expect(page.offered().map((each) => [each.vitals.weight?.toFixed(1), days(each), each.device?.model])).toEqual([
      ['77.9', 1, model],
      ['54.3', 2, model],
      ['78.2', 3, model],
    ]);
    // Once the transfer is over the state is back at rest, although the page had ended earlier.
    expect(page.session()).toMatchObject({ measurementInSession: false, connected: false });

    page.dispatch(prepareForMeasurement());
    await page.untilResult();
    await pass(3);
    // The second weighing adds one result, but the offered records stay at three.
    expect([page.results().length, page.offered().length]).toEqual([2, 3]);
  });

  // The times fall at different stages before the result, from just after the opening to the
  // weighing itself. With no result reported there is no memory to wait for, so leaving must end
  // the session outright.
  test.each([0.05, 1.5, 3, 6.5])("left after %d s, it takes nobody's weight", async (seconds) => {
    const page = openPage(model, 'weights in the scale');
    await pass(seconds);
    page.dispatch(endMeasurement());
    await pass(40);
    // A weight of 54 is above 0, so `onResult` would report it if the session still listened.
    raiseDeviceEvent(WL4Module.Event_Notify, { action: HS.ACTION_ONLINE_RESULT_HS, weight: 54 });
    expect([page.results(), page.offered()]).toEqual([[], []]);
    expect(page.session()).toMatchObject({ measurementInSession: false, errorMessage: null });
  });

  test('a link lost during the transfer ends the session: the next person is not weighed', async () => {
    const page = openPage(model, 'link lost during a transfer');
    await page.untilResult();
    // The result of the first person is in already, and the link broke before the records were
    // complete. The count must stay at one result, with nothing offered and no new attempt to
    // connect.
    raiseDeviceEvent(WL4Module.Event_Notify, { action: HS.ACTION_ONLINE_RESULT_HS, weight: 54 });
    await pass(40);
    expect([page.results().length, page.offered().length]).toEqual([1, 0]);
    expect(page.session()).toMatchObject({ measurementInSession: false, connecting: false });
  });
});

test.each([
  [true, 1],
  [false, 0],
])("a WL6's memory is deleted only once the phone has stored it (stored: %s)", async (isStored, deletions) => {
  // The mocked storage promise hands its `resolve` to `settle`, so the test decides when the
  // storage answers and with what. Until then `takeWL6Memory` hangs at its await.
  let settle = (_: boolean) => {};
  jest.spyOn(persistence, 'whenStored').mockReturnValue(() => new Promise((resolve) => (settle = resolve)));
  // The spy still calls through, so the simulated scale can answer the deletion, and that answer
  // is what ends the session when the records are stored.
  const deleteMemory = jest.spyOn(WL6Module, 'deleteAnonymousMemoryData');
  const page = openPage('WL6', 'weights in the scale');
  await page.untilResult();
  await pass(5);
  // Three records are offered while the storage is still silent, and no deletion has been sent.
  expect([page.offered().length, deleteMemory.mock.calls.length]).toEqual([3, 0]);
  settle(isStored);
  await pass(1);
  expect(deleteMemory).toHaveBeenCalledTimes(deletions);
  // Both ways lead to the end: through the scale's answer to the deletion, or directly when
  // storing has failed.
  expect(page.session().measurementInSession).toBe(false);
});

test('a WL6 that tells its nameless weights again, as after a lost link, has each offered once', async () => {
  const page = openPage('WL6', { storedWeights: [] });
  // Silences the simulated scale's own answer, so that `tell` decides alone what the memory holds.
  const getMemory = jest.spyOn(WL6Module, 'getAnonymousMemoryData').mockImplementation(() => {});
  // The record has no `dataID`, so its id is made from address, date and value. Both tellings give
  // the same id, and by that the repeat can be recognised.
  const tell = () =>
    raiseDeviceEvent(WL6Module.Event_Notify, {
      action: 'action_history_data',
      mac: SIMULATED_ADDRESSES.WL6,
      history_data: [{ measure_time: 86_400_000, weight: 77.9 }],
    });
  for (let weighing = 0; weighing < 2; weighing += 1) {
    page.dispatch(prepareForMeasurement());
    await page.untilResult();
    tell();
    // Takes up the offered records with none deselected, so the second telling meets a record that
    // was already accepted, not one still on offer.
    page.dispatch({ type: 'MEASUREMENTS::UPLOAD_ALL_EXCEPT_DESELECTED', vitalGroupName: 'HS', ids: [] });
    await pass(3);
  }
  expect(getMemory).toHaveBeenCalledTimes(2);
  const { offlineMeasurements } = page.getState().measurements.HS;
  expect(offlineMeasurements.filter(({ measuredAt }) => measuredAt === 86_400_000)).toHaveLength(1);
});

// The scale's session outlives its page, so the blood pressure session starts while the scale is
// still busy. Five seconds later the scale must be at rest and the RD6 connected.
test('the next device is found although the scale is still handing over its memory', async () => {
  const { dispatch, getState, results } = phoneWithDevices({ HS: 'WL6', BP: 'RD6' }, 'weights in the scale');
  dispatch(prepareForMeasurement());
  while (results().length === 0) await pass(0.1);
  dispatch(endMeasurement());
  dispatch(rd6.prepareForMeasurement());
  await pass(5);
  expect([getState().measureWithWL4, getState().measureWithRD6]).toMatchObject([
    { measurementInSession: false },
    { connected: true },
  ]);
});

test("a sign-out during the transfer leaves the scale's weights to nobody else", async () => {
  const page = openPage('WL4', 'weights in the scale');
  await page.untilResult();
  // The sign-out comes after the result but before the records are complete; whatever arrives
  // later must not reach the next user.
  page.dispatch({ type: 'APP::LOGOUT_RESET' });
  await pass(5);
  expect(page.offered()).toEqual([]);
});

test.each([
  ['kg', 1],
  ['lbs', 2],
])('a WL6 is preferred, and set to %s before it weighs', async (unit, code) => {
  const setUnit = jest.spyOn(WL6Module, 'setUnit');
  const { dispatch, results } = phoneWithDevices({ AM: 'WL4', HS: 'WL6' }, 'device error');
  dispatch(setPreferredUnit('weight', unit));
  dispatch(prepareForMeasurement());
  await pass(12);
  // Exactly one call, with 1 for kg and 2 for lbs. The result below is 77.6 in both cases, since
  // the unit changes only the scale's display.
  expect(setUnit.mock.calls).toEqual([[expect.any(String), code]]);
  // Neither the scale's error nor its empty result has ended the weighing.
  expect(results()).toMatchObject([{ value: { weight: 77.6 }, deviceModel: 'WL6' }]);
});

test('a scale that sleeps is reported, and a link lost while weighing is made again', async () => {
  const page = openPage('WL4', 'nobody there');
  await pass(31);
  expect(page.session().errorMessage).toMatchObject({
    connectFailed: true,
    description: 'Please make sure the device is waked up and try again',
  });
  expect(page.deviceErrors).toEqual([['WL4', '-1', 'Unable to Detect Your Device']]);
  expect(tracked('_HS_')).toEqual([
    'EVENT_HS_SCAN_DEVICE',
    'MEASURE_ERROR_ON_HS_MEASURE_PAGE',
    'EVENT_HS_CONNECT_FAILED',
  ]);

  // The scale wakes up, and dismissing the error starts the search again on the same page.
  globalThis.halvora?.scene('link lost on the scale');
  page.dispatch(dismissErrorMessage());
  await pass(6);
  expect(page.session()).toMatchObject({ measuring: true, errorMessage: null });
  await pass(1);
  // The lost link clears the live weight too, so the page doesn't go on showing somebody who may
  // have stepped off.
  expect(page.session()).toMatchObject({ connecting: true, measuring: false, liveDataValue: 0 });
});
