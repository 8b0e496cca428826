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
