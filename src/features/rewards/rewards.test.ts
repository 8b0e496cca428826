/*
 * Drives the rewards, points and challenge code through a real app store against the local back
 * end, with both settings of the product back end where the two differ in their paths. Faults
 * added to the back end lose, refuse or delay answers, and the tests then compare the app's state
 * with the back end's own records. The challenge tests fix the clock instead and feed readings
 * straight into the state.
 */
import { abandonOpenRequests } from '#/api/transport/openRequests';
import { settled } from '#/testing/localBackend';
import { onlineApp, reconnect } from '#/testing/logsTesting';
import { reading, setOnline, take } from '#/testing/measurementsTesting';
import { balanceOf, redeemsOf } from '../../../local-backend/domains/rewards';
import { getProgressDescription, getTaskStatus, tasksProgressesSelector } from './challengeRules';
import { getPatientReward, loadMonthlyPoints, loadMore, loadPointsList } from './pointsSlice';
import { doRewardRedeem, loadRedeemTemplatesList, submitSurvey } from './redeemSlice';
import { getMicroClass, getRewardRedeemsGroupByCategory } from './rewardItems';

/**
 * Loads the rewards before it returns, because redeem needs the id of an item in the list. plate
 * is a function so that each call sees the item as it is now, for example after its status has
 * changed.
 */
async function store(isHV: boolean) {
  const { app, backend, patient } = onlineApp(isHV, 'maria');
  const { dispatch, getState } = app.store;
  await dispatch(loadRedeemTemplatesList());
  await settled();
  const plate = () => getState().redeem.data.find(({ title }) => title === 'The plate method')!;
  const callback = jest.fn();
  const redeem = () =>
    dispatch(doRewardRedeem({ id: plate().id, parentTemplateId: plate().parentTemplateId, callback }));
  return { app, backend, patient, dispatch, getState, plate, callback, redeem };
}

beforeEach(() => jest.spyOn(console, 'log').mockImplementation(() => {}));
// Takes the console spy off again, which is why it is set before each test and not once.
afterEach(() => jest.restoreAllMocks());

describe.each([true, false])('with the product back end on: %s', (isHV) => {
  const path = isHV ? 'hv/reward-redeem' : 'rewardRedeem';

  test('a redeem takes its points once, and its reward moves to the end of its group', async () => {
    const { patient, dispatch, getState, redeem, callback } = await store(isHV);
    const before = balanceOf(patient);
    // Both calls start before either has an answer. The callback runs once and 80 points go once,
    // so the second call must have no effect.
    await Promise.all([redeem(), redeem()]);
    await settled();
    expect(callback.mock.calls).toEqual([[{ error: null }]]);
    expect(getState().points.points).toBe(before - 80);
    expect(getState().points.pointsList[0]).toMatchObject({ type: 'VIRTUAL_CLASS', points: -80 });

    // After the reload the list comes from the back end's records. The redeemed reward sorts
    // behind the available one, and still has its action because its template is still offered.
    await dispatch(loadRedeemTemplatesList());
    await settled();
    expect(getRewardRedeemsGroupByCategory(getState())['Mini Nutrition Clips'].data).toMatchObject([
      { status: 'available' },
      { title: 'The plate method', status: 'redeemed', action: 'VIDEO' },
    ]);
  });

  // The last column is the error that the first try reports. A lost answer alone gives none,
  // because a search for the redeem can still find it; when the search is dropped too, the app
  // can't tell and reports a failure.
  test.each([
    ['a refusal', ['refuse'], 'Something went wrong!'],
    ['a lost answer', ['lose-answer'], null],
    ['a lost answer and a lost search', ['lose-answer', 'drop'], 'Something went wrong!'],
  ] as const)('after %s there is one redeem in the end', async (_, [kind, search], error) => {
    const { backend, patient, redeem, callback, plate } = await store(isHV);
    // The fault strikes once, so a second try gets through.
    backend.faults.add({ kind, path, times: 1 });
    if (search) backend.faults.add({ kind: search, path: isHV ? 'redeem/list' : 'getRewardRedeemList', times: 1 });
    await redeem();
    expect(callback).toHaveBeenLastCalledWith({ error });
    // In the last case the redeem may already be recorded when the patient tries again, and the
    // count below must still be one.
    if (error) await redeem();
    await settled();
    expect(callback).toHaveBeenLastCalledWith({ error: null });
    expect(plate().status).toBe('redeemed');
    expect(redeemsOf(patient)).toHaveLength(1);
  });

  test('a survey answered off line counts as done, and goes out once', async () => {
    const { app, patient, dispatch, getState, redeem, plate } = await store(isHV);
    await redeem();
    await settled();
    const { id, parentTemplateId } = plate();
    setOnline(app, false);
    // Two answers for the same reward while off line: the first one is kept, and the back end ends
    // up with CLOSED alone.
    dispatch(submitSurvey(id, parentTemplateId, { status: 'CLOSED' }));
    dispatch(submitSurvey(id, parentTemplateId, { status: 'SUBMITTED' }));
    // No answer has reached the back end yet, so this comes from the queued request.
    expect(getMicroClass(parentTemplateId)(getState())?.surveyDone).toBe(true);
    reconnect(app);
    await settled();
    expect(redeemsOf(patient)[0].survey).toMatchObject([{ status: 'CLOSED' }]);
    expect(getMicroClass(parentTemplateId)(getState())?.surveyDone).toBe(true);
  });

  test('the history pages to its first line, and adds up to the total', async () => {
    const { dispatch, getState } = await store(isHV);
    await dispatch(loadPointsList());
    await dispatch(getPatientReward());
    // The calls run in pairs so that a page fetched twice at once would show up as surplus lines.
    // Rounds after the last page must add nothing.
    for (let page = 0; page < 30; page += 1) await Promise.all([dispatch(loadMore()), dispatch(loadMore())]);
    const { pointsList, pageInfo, points } = getState().points;
    // Without this an empty history could pass, as a length of 0 and a sum of 0 might match too.
    expect(pointsList.length).toBeGreaterThan(100);
    expect(pointsList).toHaveLength(pageInfo.total);
    // Redeems are negative lines, such as -80, so the plain sum is the balance.
    expect(pointsList.reduce((sum, line) => sum + line.points, 0)).toBe(points);
  });
});

test('an answer that comes after the sign-out tells nobody, and leaves no points behind', async () => {
  const { backend, dispatch, getState, redeem, callback } = await store(true);
  // Holds the answers back for 20 ms, so that all three requests are still open at the sign-out.
  backend.faults.add({ kind: 'late-answer', path: 'hv/', milliseconds: 20 });
  const open = [redeem(), dispatch(getPatientReward()), dispatch(loadMonthlyPoints())];
  abandonOpenRequests();
  dispatch({ type: 'APP::LOGOUT_RESET' });
  await Promise.all(open);
  await settled();
  expect(callback).not.toHaveBeenCalled();
  // The reset leaves 100 points and not zero, so 100 here means that no late answer was stored.
  expect(getState().points).toMatchObject({ points: 100, pointsList: [], monthlyPoints: {} });
  expect(getState().redeem).toMatchObject({ data: [], rewardRedeemSubmitting: false });
});

test('the challenge counts today’s device readings, and only this month’s bonuses', () => {
  const now = new Date(2026, 2, 10, 9);
  jest.useFakeTimers({ now });
  const state = onlineApp(true, 'maria').app.store.getState();
  // Months count from 0, so 2 is March, and the readings carry seconds where Date gives
  // milliseconds.
  const midnight = new Date(2026, 2, 10).getTime() / 1000;
  // Two of the five count: those at midnight and 30 seconds after it. The others are from
  // tomorrow, typed in by hand, or one second before today.
  const measurements = [
    // The clock has been set back since.
    reading('BP', midnight + 86_400),
    reading('BP', midnight + 60, { meta: { manualInput: true } }),
    reading('BP', midnight + 30),
    reading('BP', midnight),
    reading('BP', midnight - 1),
  ];
  // Varies just the month that the bonuses belong to; the clock stays in March.
  const progressIn = (monthOfYear: string) =>
    tasksProgressesSelector({
      ...state,
      measurements: {
        ...state.measurements,
        supportedVitalGroups: [{ name: 'BP' }] as typeof state.measurements.supportedVitalGroups,
        BP: { ...state.measurements.BP, measurements },
      },
      userProfile: { ...state.userProfile, measurementDays: 9, monthlyMeasurementDays: 7 },
      points: {
        ...state.points,
        monthlyPoints: { monthOfYear, milestones: [{ type: 'MEASUREMENT_MILESTONE_8', date: now.toISOString() }] },
      },
    });
  // The count is 9, as in measurementDays, and not the 7 of monthlyMeasurementDays.
  expect(progressIn('202603')).toMatchObject({
    todayMeasurement: { checkedTimes: 2 },
    completedCount: 9,
    completed8: true,
    completed8At: now.getTime(),
  });
  expect(progressIn('202602').completed8).toBeUndefined();
  jest.useRealTimers();
});

test('a day of 25 hours counts to its end, and a new month begins with none', () => {
  // Where clocks go back on this day, 23:40 is 24 hours and 40 minutes after midnight. A day
  // reckoned as 24 hours would have ended at 23:00 and missed the reading taken at 23:39.
  jest.useFakeTimers({ now: new Date(2026, 10, 1, 23, 40) });
  const { app } = onlineApp(true, 'maria');
  const { dispatch, getState } = app.store;
  dispatch({ type: 'USER_PROFILE::RESOLVE_LOAD_MEASUREMENT_DAYS', measurementDays: 14 });
  dispatch({ type: 'USER_PROFILE::RESOLVE_LOAD_PROFILE', userProfile: {} as never });
  dispatch({ type: 'CARE_PLAN::RESOLVE_LOAD_PROGRAMS', programs: [], addsOn: { vitals: [{ type: 'BP' }] } });
  take(app, reading('BP', Date.now() / 1000 - 60));
  expect(tasksProgressesSelector(getState())).toMatchObject({
    todayMeasurement: { checkedTimes: 1 },
    completedCount: 14,
  });
  // Nothing is loaded again, so the stored 14 days must stop counting by the date alone.
  jest.setSystemTime(new Date(2026, 11, 1));
  expect(tasksProgressesSelector(getState())).toMatchObject({
    todayMeasurement: { checked: false },
    completedCount: 0,
  });
  jest.useRealTimers();
});

// The status weighs the days still needed against the days left: 6 needed with 7 left is Normal, 6
// with 6 is Warning, 8 with 5 is Failed. Both functions take the total before the days done, the
// reverse of the table.
test.each([
  [10, 16, 7, false, 'Normal', '2 days to go'],
  [10, 16, 6, true, 'Warning', 'You took measurement today, 2 days to go'],
  [8, 16, 5, false, 'Failed', 'another 4 days'],
  [16, 16, 1, true, 'Normal', '20 measurements this month and won 560'],
  [16, 20, 4, false, 'Warning', '4 days to go'],
])('%i of %i days done with %i left (today: %s) is %s: "%s"', (days, total, left, checked, status, words) => {
  expect(getTaskStatus(total, days, left)).toBe(status);
  expect(getProgressDescription(total, days, { checked }, 560, 20)).toContain(words);
});
