import { DeviceSdkBridge } from '#/devices/sdk/DeviceSdkBridge';
import { selectVitalGroup } from '#/measurement/form/measureFormSlice';
import { onRouteChanged, setTopLevelNavigator } from '#/navigation/navService';
import type { RouteName } from '#/navigation/routes';
import { raiseDeviceEvent } from '#/platform/deviceEvents';
import { analyticsRecord, resetAnalyticsRecord } from '#/platform/doubles/analyticsModule';
import { SIMULATED_ADDRESSES } from '#/platform/simulator/deviceSdk';
import type { Scene, SceneName } from '#/platform/simulator/scenes';
import { playScene } from '#/platform/simulator/stage';
import type { VitalGroupName } from '#/vitals/measurementRecord';
import { signedInApp } from './signedInApp';

/** A phone that is off line, with these default devices in a scene. Needs fake timers. */
export function phoneWithDevices(models: Partial<Record<VitalGroupName, string>>, scene: SceneName | Partial<Scene>) {
  playScene(scene);
  resetAnalyticsRecord();
  const devices = Object.values(models).map((model) => ({
    id: model,
    model,
    vitals: [],
    bluetoothMac: SIMULATED_ADDRESSES[model],
  }));
  const userDevices = { devices, defaultDeviceOf: models } as object;
  const { app, api } = signedInApp(false, 'maria', { userDevices, netInfo: { isConnected: false } });
  const { dispatch, getState } = app.store;
  dispatch(selectVitalGroup(null));
  const navigation = Object.assign(app.navigation, { goBack: jest.fn(), navigate: jest.fn(), dispatch: jest.fn() });
  const dispatched = jest.spyOn(app.store, 'dispatch');
  return {
    dispatch,
    getState,
    navigation,
    deviceErrors: jest.spyOn(api.measurement, 'createDeviceError').mockResolvedValue(undefined).mock.calls,
    /** What the sessions have handed to the measure form. */
    results: () =>
      dispatched.mock.calls.flatMap(([action]) =>
        'type' in action && action.type.endsWith('::MEASUREMENT_RESULT') ? [action] : [],
      ),
  };
}

export const pass = (seconds: number) => jest.advanceTimersByTimeAsync(seconds * 1000);

export const tracked = (part: string) =>
  analyticsRecord.events.map(({ name }) => name).filter((name) => name.includes(part));

const { OrlixDeviceManagerModule: manager } = DeviceSdkBridge;

/** As if the SDK told it. */
export const raiseManagerEvent = (name: Extract<keyof typeof manager, `Event_${string}`>, type: string, mac?: string) =>
  raiseDeviceEvent(manager[name], { type, mac });

let stack: object | undefined;

type Page = RouteName | { name: RouteName; params: object };

/** Pages that lie over each other until the test ends, the last one in front. */
export function layPages(...pages: Page[]) {
  const routes = pages.map((page) => (typeof page === 'string' ? { name: page } : page));
  stack = { type: 'stack', index: routes.length - 1, routes };
  setTopLevelNavigator({ isReady: () => false, dispatch: () => {}, getRootState: () => stack } as never);
  onRouteChanged(routes[routes.length - 1].name);
}

afterEach(() => {
  stack = undefined;
});
