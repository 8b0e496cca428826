import { changeAppState } from '#/platform/doubles/foreground';
import { reportNetwork } from '#/platform/doubles/network';
import type { AppServices } from '#/store/services';
import { createStoreOf, type Reducer } from '#/store/store';
import { initAppState } from './appStateSlice';
import { initNetInfo } from './netInfoSlice';

/** The two watchers, attached, and a slice that notes what they announce with the state of that moment. */
function attachWatchers() {
  const app = {} as AppServices;
  const announced: string[] = [];
  const listener: Reducer<null> = (state = null, action) => {
    const { netInfo, appState } = store?.getState() ?? {};
    if (action.type === 'NET_INFO::CONNECTION_CHANGE') announced.push(`connected ${netInfo?.isConnected}`);
    if (action.type === 'APP_STATE::APP_WENT_TO_BACKGROUND') announced.push(`gone ${appState?.appState}`);
    if (action.type === 'APP_STATE::APP_CAME_TO_FOREGROUND') announced.push(`back ${appState?.appState}`);
    return state;
  };
  const store = createStoreOf({ netInfo: initNetInfo(app), appState: initAppState(app), listener });
  app.store = store as unknown as AppServices['store'];
  store.dispatch({ type: 'APP::MOUNT' });
  return { store, announced };
}

test('only going on or off line is announced, not another kind of connection', () => {
  const { store, announced } = attachWatchers();
  reportNetwork(false);
  reportNetwork(true, 'wifi');
  reportNetwork(true, 'cellular');
  expect(store.getState().netInfo.connectionType).toBe('cellular');
  reportNetwork(false);
  expect(announced).toEqual(['connected true', 'connected false']);

  store.dispatch({ type: 'APP::UNMOUNT' });
  reportNetwork(true);
  expect(store.getState().netInfo.isConnected).toBe(false);
});

test('a trip to the background and back is announced once each way', () => {
  const { announced } = attachWatchers();
  for (const state of ['inactive', 'background', 'inactive', 'active'] as const) changeAppState(state);
  expect(announced).toEqual(['gone inactive', 'back active']);
});

test('while the app is in front each minute changes the state, so that pages are drawn from the time', () => {
  jest.useFakeTimers({ now: new Date('2026-12-16T23:58:30') });
  const { store } = attachWatchers();
  const changes: string[] = [];
  const passMinutes = (minutes: number) => {
    const stop = store.subscribe(() => changes.push(new Date().toLocaleTimeString('en-US')));
    jest.advanceTimersByTime(minutes * 60_000);
    stop();
  };
  passMinutes(2);
  expect(changes.splice(0)).toEqual(['11:59:00 PM', '12:00:00 AM']);
  changeAppState('background');
  passMinutes(10);
  expect([changes, jest.getTimerCount()]).toEqual([[], 0]);
  changeAppState('active');
  passMinutes(1);
  expect(changes).toEqual(['12:11:00 AM']);
  store.dispatch({ type: 'APP::UNMOUNT' });
  passMinutes(2);
  expect(changes).toHaveLength(1);
  jest.useRealTimers();
});
