import { raiseDeviceEvent } from '#/platform/deviceEvents';
import { shownAlerts } from '#/platform/doubles/alert';
import { analyticsRecord, resetAnalyticsRecord } from '#/platform/doubles/analyticsModule';
import { requestedPermissions, resetPermissions, setPermission } from '#/platform/doubles/permissions';
import { playing } from '#/platform/doubles/sound';
import { NativeUtils } from '#/platform/nativeUtils';
import { signedInApp } from '#/testing/signedInApp';
import { visitsOf } from '../../../local-backend/domains/visits';
import { loadAppointments } from './carePlanSlice';
import { joinVisit, obtainVisitPermissions } from './joinVisit';
import { dismissErrorMessage, rescheduleVisit, switchVideo } from './videoMeetingSlice';
import { cancelCall } from './videoVisit';
import { withoutMeetingPasswords } from './visitList';

const [CONNECTING, IN_MEETING, ENDING, IDLE] = ['CONNECTING', 'INMEETING', 'DISCONNECTING', 'IDLE'].map(
  (name) => `MEETING_STATUS_${name}`,
);
const CREDENTIAL = { signature: 'signed', meetingNumber: '42', password: 'secret' };

const settle = () => jest.advanceTimersByTimeAsync(20);
const ready = (errorCode = 0) => raiseDeviceEvent('onZoomSDKInitializeResult', { errorCode });
const report = (...statuses: (string | number)[]) => {
  for (const meetingStatus of statuses) raiseDeviceEvent('onMeetingStatusChanged', { meetingStatus });
};
const eventNames = () => analyticsRecord.events.map(({ name }) => name);

let end = () => {};

/** A patient with a visit that is due, before a meeting service that answers only as the test says. */
async function withVisit(isHV = true, isConnected = true) {
  const userProfile = { firstName: 'Maria', lastName: 'Lopez' };
  const { app, backend, patient } = signedInApp(isHV, 'maria', { netInfo: { isConnected: true }, userProfile });
  const { dispatch, getState } = app.store;
  const visit = visitsOf(patient).book({ startTime: Date.now() });
  await dispatch(loadAppointments());
  const appointments = getState().carePlan.appointments.map((listed) => ({ ...listed, zoomCredential: CREDENTIAL }));
  dispatch({ type: 'CARE_PLAN::RESOLVE_LOAD_APPOINTMENTS', appointments });
  dispatch({ type: 'APP::MOUNT' });
  dispatch({ type: 'APP::MOUNT' });
  end = () => dispatch({ type: 'APP::UNMOUNT' });
  const silenced = (name: 'initZoomSDKWithToken' | 'joinMeeting' | 'leaveMeeting' | 'resumeOngoingMeeting') =>
    jest.spyOn(NativeUtils, name).mockResolvedValue(null);
  const service = {
    init: silenced('initZoomSDKWithToken'),
    join: silenced('joinMeeting'),
    leave: silenced('leaveMeeting'),
    resume: silenced('resumeOngoingMeeting'),
  };
  const call = (id = visit.id) =>
    joinVisit(id)(dispatch, () => ({ ...getState(), netInfo: { ...getState().netInfo, isConnected } }));
  return { dispatch, getState, backend, visit, service, call, meeting: () => getState().videoMeeting };
}

type Visit = Awaited<ReturnType<typeof withVisit>>;

beforeEach(() => {
  jest.useFakeTimers({ advanceTimers: true });
  jest.spyOn(console, 'log').mockImplementation(() => {});
  shownAlerts.length = 0;
  playing.clear();
  resetAnalyticsRecord();
});
afterEach(() => {
  end();
  jest.restoreAllMocks();
  jest.useRealTimers();
});

test.each([
  { isHV: true, statuses: [IN_MEETING, ENDING], told: ['PATIENT_ENTER_MEETING'], mark: undefined },
  { isHV: false, statuses: [2, 0], told: ['JOIN', 'CHECK_OUT'], mark: 'END' },
])('a visit is joined with its own credentials, reported once and left: %j', async ({ isHV, statuses, told, mark }) => {
  const { call, service, visit, meeting, getState } = await withVisit(isHV);
  call();
  call();
  expect(service.init.mock.calls).toEqual([['signed']]);
  ready();
  ready();
  expect(service.join.mock.calls).toEqual([['42', 'secret', 'Maria Lopez']]);
  report(CONNECTING);
  expect([meeting().calling, [...playing.values()]]).toEqual([false, [0.3]]);
  report(statuses[0]);
  expect(playing.size).toBe(0);
  await settle();

  call();
  expect([service.resume.mock.calls.length, service.init.mock.calls.length]).toEqual([1, 1]);
  raiseDeviceEvent('onLeaveMeetingBySelf', {});
  report(statuses[1]);
  expect(getState().carePlan.loadingAppointments).toBe(isHV);
  await settle();
  expect([visit.events, meeting().visitStatus[visit.id]]).toEqual([told, mark]);
  expect(service.leave).toHaveBeenCalled();
});

describe.each<[string, (visit: Visit) => void]>([
  ['hangs up', ({ dispatch }) => dispatch(cancelCall())],
  ['signs out', ({ dispatch }) => dispatch({ type: 'APP::LOGOUT_RESET' })],
])('a patient who %s', (_how, giveUp) => {
  test.each([0, 3])('while the service prepares is neither joined nor alerted (answer %i)', async (errorCode) => {
    const visit = await withVisit();
    visit.call();
    giveUp(visit);
    ready(errorCode);
    await settle();
    expect([visit.service.join.mock.calls, shownAlerts, playing.size]).toEqual([[], [], 0]);
  });

  test('just after the request to join leaves as soon as the meeting shows, and keeps the visit', async () => {
    const visit = await withVisit(false);
    visit.call();
    ready();
    giveUp(visit);
    visit.service.leave.mockClear();
    report(CONNECTING);
    expect(visit.service.leave).toHaveBeenCalled();
    report(IN_MEETING, ENDING, IDLE);
    await settle();
    expect([visit.visit.events, visit.meeting().visitStatus, shownAlerts]).toEqual([[], {}, []]);
  });
});

describe.each([
  { isHV: true, path: 'clinic-event/search' },
  { isHV: false, path: 'getVirtualVisitToken' },
])('a visit of which the phone holds no credentials (%j)', ({ isHV, path }) => {
  const restarted = async () => {
    const visit = await withVisit(isHV);
    const appointments = withoutMeetingPasswords(visit.getState().carePlan).appointments;
    visit.dispatch({ type: 'CARE_PLAN::RESOLVE_LOAD_APPOINTMENTS', appointments });
    const release = visit.backend.faults.hold(path, 'answer');
    visit.call();
    // The answer to an earlier call's request.
    ready(3);
    await settle();
    expect([visit.meeting().calling, playing.size, shownAlerts]).toEqual([true, 1, []]);
    const answer = () => {
      release();
      return settle();
    };
    return { ...visit, answer };
  };

  test('is joined when they have come', async () => {
    const { answer, service, visit } = await restarted();
    await answer();
    expect(service.init.mock.calls).toEqual([[`signature-${visit.id}`]]);
    ready();
    expect(service.join.mock.calls).toEqual([[expect.any(String), `pass-${visit.id}`, 'Maria Lopez']]);
  });

  test('stays closed to a patient who has hung up meanwhile, and is called once if she calls again', async () => {
    const { answer, call, dispatch, service } = await restarted();
    dispatch(cancelCall());
    await answer();
    expect([service.init.mock.calls, playing.size, shownAlerts]).toEqual([[], 0, []]);
    call();
    await settle();
    expect(service.init).toHaveBeenCalledTimes(1);
  });

  test('ends in the alert when they don’t come', async () => {
    const visit = await restarted();
    visit.dispatch(cancelCall());
    await visit.answer();
    visit.backend.faults.add({ kind: 'drop', path });
    visit.call();
    await settle();
    expect([visit.meeting().calling, playing.size, shownAlerts.length]).toEqual([false, 0, 1]);
  });
});

test.each([
  ['an expired session', 'APP::SESSION_EXPIRED_RESET'],
  ['a sign-out', 'APP::LOGOUT_RESET'],
] as const)('%s ends a running visit, too', async (_, type) => {
  const { call, dispatch, service, visit, meeting } = await withVisit(false);
  call();
  ready();
  report(CONNECTING, IN_MEETING);
  await settle();
  dispatch({ type });
  expect(service.leave).toHaveBeenCalledTimes(1);
  report(ENDING, IDLE);
  expect([visit.events, meeting().visitStatus]).toEqual([['JOIN'], {}]);
});

test('a call that is made again doesn’t end its visit when the one hung up before is over', async () => {
  const { call, dispatch, service, meeting } = await withVisit(false);
  call();
  ready();
  dispatch(cancelCall());
  call();
  report(ENDING, IDLE);
  expect([meeting().calling, meeting().visitStatus]).toEqual([true, {}]);
  ready();
  expect(service.join).toHaveBeenCalledTimes(2);
});

test('dismissing an error doesn’t end a meeting that is opening', async () => {
  const { call, dispatch, service, visit } = await withVisit();
  call();
  ready();
  report(CONNECTING);
  dispatch(dismissErrorMessage());
  report(IN_MEETING);
  await settle();
  expect([service.leave.mock.calls, visit.events]).toEqual([[], ['PATIENT_ENTER_MEETING']]);
});

const FAILURES: Record<string, (visit: Visit) => void> = {
  'the visit is gone': ({ call }) => call('cancelled'),
  'the build has no meeting service': ({ call, service }) => {
    service.init.mockRejectedValue(new Error('missing'));
    call();
  },
  'the service doesn’t get ready': ({ call }) => {
    call();
    ready(3);
  },
  'the request to join fails': ({ call, service }) => {
    service.join.mockRejectedValue(new Error('busy'));
    call();
    ready();
  },
  'the meeting ends before it opens': ({ call }) => {
    call();
    ready();
    report(ENDING, IDLE);
  },
};

test.each(Object.keys(FAILURES))('when %s, the patient is told and the waiting ends', async (failure) => {
  const visit = await withVisit(false);
  FAILURES[failure](visit);
  await settle();
  expect(shownAlerts.map(({ title }) => title)).toEqual(['Connection error']);
  expect([visit.meeting().calling, visit.meeting().visitStatus, playing.size]).toEqual([false, {}, 0]);
});

test('failures within a second of each other raise one alert', async () => {
  const { call } = await withVisit();
  for (const wait of [500, 2000, 20]) {
    call('cancelled');
    await jest.advanceTimersByTimeAsync(wait);
  }
  expect(shownAlerts).toHaveLength(2);
});

test('off line nothing is called', async () => {
  const { call, service } = await withVisit(true, false);
  call();
  await settle();
  expect([shownAlerts[0].title, service.init.mock.calls, playing.size]).toEqual(['Network error', [], 0]);
});

test('a visit that the care team has ended is left again; a notice that fails is only reported', async () => {
  const ended = await withVisit(false);
  ended.visit.checkOutTime = Date.now();
  report(IDLE);
  ended.call();
  ready();
  report(IN_MEETING);
  await settle();
  expect(ended.service.leave).toHaveBeenCalledTimes(1);
  ended.service.leave.mockClear();

  const { backend, call, service } = await withVisit();
  backend.faults.add({ kind: 'refuse', path: '/zoom/join' });
  call();
  ready();
  report(IN_MEETING);
  await settle();
  expect(service.leave).not.toHaveBeenCalled();
  expect(eventNames()).toContain('EVENT_NOTIFY_CT_FAILED');
});

test('a camera switched off for a scan counts as such until it is on again', async () => {
  const { meeting } = await withVisit();
  switchVideo();
  for (const isMyVideoMuted of [false, true, true]) raiseDeviceEvent('onVideoStatusChanged', { isMyVideoMuted });
  expect(meeting().isMyVideoMutedByScanQR).toBe(true);
  expect(eventNames().filter((name) => name === 'EVENT_VIDEO_STATUS_CHANGED')).toHaveLength(1);
  raiseDeviceEvent('onVideoStatusChanged', { isMyVideoMuted: false });
  expect(meeting().isMyVideoMutedByScanQR).toBe(false);
});

test('visits to be moved are listed by local day, and stay over a sign-out', async () => {
  const { dispatch, meeting } = await withVisit();
  jest.setSystemTime(new Date(2026, 5, 9, 23));
  dispatch(rescheduleVisit('a'));
  dispatch(rescheduleVisit('b'));
  jest.setSystemTime(new Date(2026, 5, 10, 1));
  dispatch(rescheduleVisit('c'));
  dispatch({ type: 'APP::LOGOUT_RESET' });
  expect(meeting().handledMap).toEqual({ '2026-06-09': ['a', 'b'], '2026-06-10': ['c'] });
});

test.each([
  ['granted', 'granted', true, []],
  ['denied', 'granted', true, ['camera', 'microphone']],
  ['denied', 'denied', false, ['camera', 'microphone']],
  ['blocked', 'granted', false, []],
] as const)(
  'a microphone that is %s, and %s when asked for, allows the visit: %s',
  async (now, asked, allowed, requests) => {
    const { dispatch } = await withVisit();
    resetPermissions();
    setPermission('camera', 'granted');
    setPermission('microphone', now, asked);
    expect(await dispatch(obtainVisitPermissions())).toBe(allowed);
    expect(requestedPermissions).toEqual(requests);
  },
);
