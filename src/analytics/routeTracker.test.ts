/*
 * Drives the route tracker's reducer with actions and checks the order of its side effects. The
 * mocked client and the `asyncDispatch` below write into one list, `mockCalls`, so events, clocks
 * and loads can be compared as a single sequence. `startTracker` keeps the state between actions
 * as a store would, and fake timers stand for the minutes spent on Home.
 */
import type { RouteName } from '#/navigation/routes';
import type { AppServices } from '#/store/services';
import type { Action, PlainAction } from '#/store/store';
import { initMixpanelTrackStore, type MixpanelTrackState, type RouteLoads } from './routeTracker';

/**
 * Jest lets a hoisted mock factory refer to an outer variable if its name starts with `mock`. The
 * list is read when an event is sent, by which time it has been set.
 */
const mockCalls: unknown[] = [];
jest.mock('./client', () => ({
  track: (event: string) => mockCalls.push(`track ${event}`),
  timeEvent: (event: string) => mockCalls.push(`timeEvent ${event}`),
}));
/**
 * Plain strings take the place of the work to dispatch, so that a load shows up as, say, 'load
 * points'.
 */
const loads = {
  routeLoads: { Home: () => ['appointments', 'points'], Settings: () => ['consent'] },
  refreshHome: () => 'cgm',
} as unknown as RouteLoads;

const asyncDispatch = (work: unknown) => mockCalls.push(`load ${work}`);

function startTracker() {
  const reduce = initMixpanelTrackStore({} as AppServices, loads);
  let state: MixpanelTrackState | undefined;
  // Feeds the last state back in and adds `asyncDispatch` to the action, where the reducer looks
  // for it.
  const send = (action: PlainAction) => {
    state = reduce(state, { ...action, asyncDispatch } as Action);
    return state;
  };
  return { send, goTo: (name: string) => send({ type: 'NAV_SERVICE::ROUTE_CHANGED', routeName: name as RouteName }) };
}

/**
 * Returns what was recorded so far and empties the list in one step.
 */
const takeCalls = () => mockCalls.splice(0);

beforeEach(() => {
  jest.useFakeTimers();
  takeCalls();
});
afterEach(() => {
  // A test that ends on Home leaves its interval running, so it is cleared while the fake clock is
  // still in place.
  jest.clearAllTimers();
  jest.useRealTimers();
});

const HOME = ['track EVENT_SHOWED_HOME_PAGE', 'timeEvent TIME_EVENT_ON_HOME_PAGE', 'load appointments', 'load points'];
const HOME_LEFT = 'track TIME_EVENT_ON_HOME_PAGE';

// AddDevice has no timed visit, so leaving it sends nothing. TakeFoodPhoto and TakePhoto share one
// visit event, so the old visit must be sent before the clock of the new one starts.
test.each<[previous: string | null, next: string, calls: string[]]>([
  [null, 'Home', HOME],
  ['Home', 'Health', [HOME_LEFT, 'track EVENT_SHOWED_HEALTH_PAGE', 'timeEvent TIME_EVENT_ON_HEALTH_PAGE']],
  ['Home', 'Elsewhere', [HOME_LEFT]],
  ['Elsewhere', 'Home', HOME],
  ['Home', 'AddDevice', [HOME_LEFT, 'track EVENT_SHOWED_ADD_DEVICE_PAGE']],
  ['AddDevice', 'Elsewhere', []],
  [
    'TakeFoodPhoto',
    'TakePhoto',
    [
      'track TIME_EVENT_ON_TAKE_PHOTO_PAGE',
      'track EVENT_SHOWED_TAKE_PHOTO_PAGE',
      'timeEvent TIME_EVENT_ON_TAKE_PHOTO_PAGE',
    ],
  ],
  [null, 'Settings', ['track EVENT_SHOWED_SETTINGS_PAGE', 'timeEvent TIME_EVENT_ON_SETTINGS_PAGE', 'load consent']],
  ['Settings', 'WalkThrough', ['track TIME_EVENT_ON_SETTINGS_PAGE']],
  ['WalkThrough', 'Login', ['track EVENT_SHOWED_LOGIN_PAGE', 'timeEvent TIME_EVENT_ON_LOGIN_PAGE']],
])('from %s to %s', (previous, next, calls) => {
  const { goTo } = startTracker();
  if (previous) goTo(previous);
  // Drops the calls of the first route, so that just the change under test is compared.
  takeCalls();
  expect(goTo(next)).toEqual({ currentRouteName: next });
  expect(takeCalls()).toEqual(calls);
});

test.each([
  ['APP::MOUNT', 'EVENT_APP_START'],
  ['APP::UNMOUNT', 'EVENT_APP_STOP'],
  ['APP_STATE::APP_WENT_TO_BACKGROUND', 'EVENT_APP_WENT_TO_BACKGROUND'],
  ['APP_STATE::APP_CAME_TO_FOREGROUND', 'EVENT_APP_CAME_TO_FOREGROUND'],
] as const)('%s is reported and leaves the visit running', (type, event) => {
  const { send, goTo } = startTracker();
  const state = goTo('Health');
  takeCalls();
  // `toBe` asks for the same object: these actions must not replace the state, or the running
  // visit could be lost.
  expect(send({ type })).toBe(state);
  expect(takeCalls()).toEqual([`track ${event}`]);
});

test('Home is refreshed every minute, also in the background, until the next route change', () => {
  const { send, goTo } = startTracker();
  goTo('Home');
  takeCalls();
  jest.advanceTimersByTime(59_999);
  expect(takeCalls()).toEqual([]);
  jest.advanceTimersByTime(1);
  expect(takeCalls()).toEqual(['load cgm']);
  send({ type: 'APP_STATE::APP_WENT_TO_BACKGROUND' });
  takeCalls();
  // One tick came at 60,000 ms. Another 150,000 ms lead to 210,000, which takes in the ticks at
  // 120,000 and 180,000 but not the one at 240,000.
  jest.advanceTimersByTime(150_000);
  expect(takeCalls()).toEqual(['load cgm', 'load cgm']);

  goTo('Elsewhere');
  goTo('Home');
  // The interval of the first stay on Home must be gone, or two would be counted here.
  expect(jest.getTimerCount()).toBe(1);
  goTo('Elsewhere');
  expect(jest.getTimerCount()).toBe(0);
});
