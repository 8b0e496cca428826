/*
 * Shows how the work on a list of readings grows with its length, by setting a phone that holds
 * 5,000 against one that holds 50. First the list is only read through its selectors; then
 * readings are taken and uploaded while it stays open. Both phones are filled once, as the module
 * loads, and serve both tests.
 */
import { vault } from '#/app/vault';
import {
  makeLatestMeasurementWithConvertedUnitSelector,
  makeMeasurementsWithConvertedUnitSelector,
} from '#/measurement/readings/selectors';
import { uploadAllOfflineMeasurements } from '#/measurement/readings/uploadBuffer';
import { phone, reading, take } from '#/testing/measurementsTesting';
import type { ReadingGroupName } from '#/vitals/measurementRecord';
import { compare, report } from './report';

const GROUP: ReadingGroupName = 'HS';
const PROPS = { vitalGroupName: GROUP, height: 1.7 };

/** A phone whose patient has scrolled through so many readings, page by page. */
function phoneHolding(count: number) {
  const { app, dispatch } = phone();
  // Pages of 50: 5,000 readings fill pages 1 to 100, and 50 fill just one.
  for (let page = 1; (page - 1) * 50 < count; page += 1) {
    // Newest first: of 5,000, page 1 holds seconds 5,000 down to 4,951 and page 100 holds 50 down
    // to 1.
    const seconds = Array.from({ length: 50 }, (_, index) => count - (page - 1) * 50 - index);
    dispatch({
      type: 'MEASUREMENTS::RESOLVE_LOAD_MORE',
      vitalGroupName: GROUP,
      measurements: seconds.map((second) =>
        reading(GROUP, second, { tempId: undefined, id: `${second}`, resultId: '' }),
      ),
      missedMeasurements: [],
      pageInfo: { total: count },
      page,
    });
    // Read after every page, as while scrolling, so that the readings don't all reach the selector
    // in one heap when the timing begins.
    makeMeasurementsWithConvertedUnitSelector()(app.store.getState(), PROPS);
  }
  return app;
}

/** What the list page reads when it opens. */
function openList({ store }: ReturnType<typeof phoneHolding>) {
  // The selectors are made anew at each call, as for a page that has just opened, so nothing kept
  // in an earlier instance helps.
  const state = store.getState();
  makeMeasurementsWithConvertedUnitSelector()(state, PROPS);
  makeLatestMeasurementWithConvertedUnitSelector()(state, { ...PROPS, measuredAt: Date.now() });
}

/**
 * Begins far above the 5,000 of the loaded readings and rises by one for each new reading on
 * either phone, so a new one is later than all before it and its ID isn't used twice.
 */
let second = 1_000_000;

/**
 * From the result to the uploaded reading: at every step the open list is read, and the slice written as it is stored.
 * The back end answers at once.
 */
async function takeReadings(app: ReturnType<typeof phoneHolding>) {
  const { store } = app;
  const stop = store.subscribe(() => {
    openList(app);
    JSON.stringify(vault.conceal('measurements', store.getState().measurements, store.getState()));
  });
  for (let times = 0; times < 10; times += 1) {
    second += 1;
    take(app, reading(GROUP, second));
    await store.dispatch(uploadAllOfflineMeasurements());
  }
  // Otherwise the listeners of earlier rounds would stay on the store, and each round would read
  // and write the list more often than the last.
  stop();
}

const many = phoneHolding(5000);
const few = phoneHolding(50);

test('opening the list', async () => {
  // One timed run is 10,000 openings, so the reported milliseconds stand for all of them together.
  const repeat = (app: typeof many) => () => {
    for (let times = 0; times < 10_000; times += 1) openList(app);
  };
  report('Opening a list of 5,000 readings against 50', await compare(repeat(many), repeat(few)), 2);
});

test('taking a reading', async () => {
  jest.spyOn(console, 'log').mockImplementation(() => {});
  for (const { api } of [many, few]) {
    // The ID is put together when the upload runs, after `second` has risen, so each uploaded
    // reading gets its own.
    if (api) api.measurement.submitMeasurement = async () => ({ id: `new ${second}`, resultId: `new ${second}` });
  }
  const times = await compare(
    () => takeReadings(many),
    () => takeReadings(few),
  );
  report('Taking a reading with 5,000 held against 50', times, 2);
});
