// From the health platform to the back end, and back.
import { track, trackWithProperties } from '#/analytics/client';
import * as events from '#/analytics/events';
import { isDue, load } from '#/api/load';
import { createQueue } from '#/api/queue/queue';
import { PatientLeft, samePatient } from '#/api/transport/openRequests';
import { dayjs } from '#/i18n/dates';
import { t } from '#/i18n/translator';
import { Fitness, READ_STEPS } from '#/platform/fitness';
import { isAndroid } from '#/platform/os';
import type { Thunk } from '#/store/store';
import { actions, backEnd, firstDayToRead, isTracking, type StepsDay, startOfDay } from './exerciseState';
import { dayOf } from './stepsMerging';

const DAYS_PER_PAGE = 300;

async function requestPage(page: number, count = DAYS_PER_PAGE) {
  const { measurements, pageInfo } = await backEnd().measurement.getResultList('EXERCISE', { count, page });
  return { measurements, pageInfo: { total: pageInfo.total ?? 0 } };
}

/** The back end's record of a day, which another phone may have sent, or this one without hearing the answer. */
async function findDay(day: string, { startTime }: StepsDay) {
  // Only days since then can have been stored after it, some of them twice.
  const count = Math.min(DAYS_PER_PAGE, 2 * dayjs().diff(startTime, 'day') + 20);
  return (await requestPage(1, count)).measurements.find((record) => dayOf(record) === day);
}

interface Unsent {
  day: string;
  measurement: StepsDay;
}

/** Gives the id of the day's record. */
async function sendDay({ day, measurement }: Unsent): Promise<string> {
  const isSamePatient = samePatient();
  const { value, details } = measurement;
  const found = measurement.id ? undefined : await findDay(day, measurement);
  if (!isSamePatient()) throw new PatientLeft(false);
  if (found && found.value >= value) return found.id;
  const known = measurement.id ?? found?.id;
  if (known) {
    await backEnd().measurement.editEXERCISE({ id: known, value, details });
    return known;
  }
  // The record names the zone that the patient is in now, so its time is the day's end there.
  const measuredAt = dayjs(startOfDay(day)).endOf('day').valueOf();
  const upload = { vitalGroup: { name: 'EXERCISE' as const }, value, details, measuredAt };
  const { id } = await backEnd().measurement.submitMeasurement(upload);
  if (!id) throw new Error('The back end named no measurement');
  return id;
}

export const stepsQueue = createQueue<Unsent, string>({
  waiting: ({ exercise }) =>
    Object.entries(exercise.steps).flatMap(([day, measurement]) => (measurement.synced ? [] : { day, measurement })),
  keyOf: ({ day }) => day,
  promise: () => ({ type: actions.PROMISE_SUBMIT_STEPS }),
  send: sendDay,
  resolve: (sent, id) => ({ type: actions.RESOLVE_SUBMIT_STEPS, id, ...sent }),
  reject: (_, error) => ({ type: actions.REJECT_SUBMIT_STEPS, error }),
});

export const submitSteps = () => stepsQueue.start();

function subscribeToSteps() {
  const report = (subResult: unknown) =>
    trackWithProperties(events.EVENT_SUBSCRIBE_TO_GOOGLE_FIT_STEPS_RESULT, { subResult });
  Fitness.subscribeToSteps().then(report, report);
}

/** Reads all days since the last read. One that fails leaves that mark where it is, so the next one makes up for it. */
export const readStepsFormLocal =
  (force = true): Thunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { auth, exercise } = getState();
    const { serviceAvailable, featureEnabled, lastReadTime, readableFrom, unread } = exercise;
    if (!auth.isLoggedIn || !serviceAvailable || !featureEnabled || !isTracking(exercise)) return;
    if (!force && !isDue(lastReadTime)) return;
    // Tracking was switched on elsewhere: the back end's days tell where to go on, and the read follows them.
    if (readableFrom === null) return dispatch(loadStepsFormServer());

    const isSamePatient = samePatient();
    const endDate = dayjs().endOf('day').valueOf();
    const ranges = [...unread, { startDate: firstDayToRead(exercise), endDate }];
    const [{ startDate }] = ranges;
    dispatch({ type: actions.PROMISE_READ_STEPS });
    track(events.EVENT_READ_STEPS_FROM_LOCAL);
    try {
      if (!(await Fitness.isAuthorized(READ_STEPS))) throw new Error('No permission');
      if (isAndroid()) subscribeToSteps();
      const steps = (await Promise.all(ranges.map((range) => Fitness.getSteps(range)))).flat();
      if (!isSamePatient()) return;
      dispatch({ type: actions.RESOLVE_READ_STEPS, steps, startDate, endDate });
      trackWithProperties(events.EVENT_READ_STEPS_FROM_LOCAL_SUCCESS, { steps, startDate, endDate });
    } catch (error) {
      if (!isSamePatient()) return;
      const description = error instanceof Error ? error.message : String(error);
      dispatch({ type: actions.REJECT_READ_STEPS, errorMessage: { title: t('Operation Failed'), description } });
      trackWithProperties(events.EVENT_READ_STEPS_FROM_LOCAL_FAILED, {
        [events.PROPERTIES_FAILED_REASON]: description,
      });
    }
  };

export const loadStepsFormServer = (force = true) =>
  load({
    when: ({ exercise }) => !exercise.loading && (force || isDue(exercise.lastLoadTime)),
    promise: { type: actions.PROMISE_LOAD_STEPS },
    request: () => requestPage(1),
    resolve: (page) => ({ type: actions.RESOLVE_LOAD_STEPS, ...page }),
    reject: (error) => ({ type: actions.REJECT_LOAD_STEPS, error }),
  });

export const loadMoreStepsFormServer = (): Thunk<Promise<void>> => (dispatch, getState) => {
  const { loading, loadingMore, pageInfo, steps } = getState().exercise;
  const held = Object.keys(steps).length;
  return dispatch(
    load({
      when: () => !loading && !loadingMore && (pageInfo.total === 0 || held < pageInfo.total),
      promise: { type: actions.PROMISE_LOAD_MORE_STEPS },
      // Not rounded up: the few days that only the phone has would make it skip a page.
      request: () => requestPage(Math.max(1, Math.round(held / DAYS_PER_PAGE)) + 1),
      resolve: (page) => ({ type: actions.RESOLVE_LOAD_MORE_STEPS, ...page }),
      reject: (error) => ({ type: actions.REJECT_LOAD_MORE_STEPS, error }),
    }),
  );
};

export const checkServiceStatus = (): Thunk<Promise<void>> => (dispatch) =>
  Fitness.isGooglePlayServicesAvailable().then(
    (status) => void dispatch({ type: actions.UPDATE_SERVICE_STATUS, status }),
    (error) => console.warn('health platform', error),
  );
