import { NativeUtils } from '#/platform/nativeUtils';
import { settled } from '#/testing/localBackend';
import { phone, setOnline } from '#/testing/measurementsTesting';
import { signedInApp } from '#/testing/signedInApp';
import { feedbackOf } from '../../../local-backend/domains/configuration';
import { appRatingSelector, promptAppRating, rejectAppRating, uploadFeedback } from './appRatingSlice';

function setUp(options?: Parameters<typeof phone>[0]) {
  const { app, backend, dispatch } = phone(options);
  return {
    app,
    backend,
    dispatch,
    state: () => app.store.getState().appRating,
    isAsked: () => appRatingSelector(app.store.getState()),
    count: () => dispatch({ type: 'APP_RATING::COUNT_MEASUREMENT' }),
    meeting: (meetingStatus: string | number) =>
      dispatch({ type: 'VIDEO_MEETING::ON_MEETING_STATUS_CHANGED', event: { meetingStatus } }),
  };
}

afterEach(() => jest.restoreAllMocks());

test('the patient is asked after the third reading only', () => {
  const { count, isAsked } = setUp();
  expect([1, 2, 3, 4].map(() => [count(), isAsked()][1])).toEqual([false, false, true, false]);
});

test('and after each of the first three visits, even after a refusal', () => {
  const { dispatch, meeting, isAsked } = setUp();
  const asked = ['MEETING_STATUS_DISCONNECTING', 0, 0, 0].map((ended) => {
    meeting(2);
    expect(isAsked()).toBe(false);
    meeting(ended);
    const wasAsked = isAsked();
    dispatch(rejectAppRating());
    return wasAsked;
  });
  expect(asked).toEqual([true, true, true, false]);
});

test.each([
  ['opens ends the question', () => Promise.resolve(), false],
  ['does not open leads to the form for words', () => Promise.reject(new Error('No store')), true],
])('a store that %s', async (_case, open, goesOn) => {
  const { dispatch, meeting, state, isAsked } = setUp();
  jest.spyOn(NativeUtils, 'openAppStore').mockImplementation(open);
  meeting(0);
  dispatch(promptAppRating());
  await settled();
  expect([isAsked(), state().isRejectOpenAppStore]).toEqual([goesOn, goesOn]);
});

test('words wait for the network, outlast a failure and a restart, and arrive once, in order', async () => {
  const { app, backend, dispatch, meeting, state, isAsked } = setUp({ isHV: false, online: false });
  meeting(0);
  dispatch(uploadFeedback({ rating: 2, feedback: 'From the dialog' }));
  dispatch(uploadFeedback({ feedback: 'From the page' }, false));
  expect(isAsked()).toBe(true);

  backend.services.faults.add({ kind: 'drop', path: 'createFeedback' });
  setOnline(app, true);
  await settled();
  expect(state().isRejectFeedback).toBe(true);
  expect(isAsked()).toBe(false);

  const next = signedInApp(false, 'maria', { appRating: { ...state(), submitting: true } });
  setOnline(next.app, true);
  next.app.store.dispatch({ type: 'APP::READY' });
  await settled();
  expect(next.app.store.getState().appRating.offlineRatingRequests).toEqual([]);
  expect(feedbackOf(next.patient)).toEqual([
    { rating: 2, feedback: 'From the dialog' },
    { rating: 0, feedback: 'From the page' },
  ]);
});

test('words from the feedback page leave the question open', async () => {
  const { dispatch, meeting, state, isAsked } = setUp();
  meeting(0);
  dispatch(uploadFeedback({ feedback: 'Thanks' }, false));
  await settled();
  expect([state().offlineRatingRequests, isAsked()]).toEqual([[], true]);
});
