import { initAppState } from '#/features/shell/appStateSlice';
import { failIpAddress, renamePhone } from '#/platform/doubles/deviceInformation';
import { changeAppState } from '#/platform/doubles/foreground';
import type { AppServices } from '#/store/services';
import { createStoreOf } from '#/store/store';
import { settled } from '#/testing/localBackend';
import { initDeviceInfo } from './deviceInfoSlice';

test("the phone's name and address follow each return to the app; what can't be read keeps its value", async () => {
  const app = {} as AppServices;
  const store = createStoreOf({ appState: initAppState(app), deviceInfo: initDeviceInfo(app) });
  app.store = store as unknown as AppServices['store'];
  const comeBack = async () => {
    changeAppState('background');
    changeAppState('active');
    await settled();
    const { deviceName, deviceIp } = store.getState().deviceInfo;
    return [deviceName, deviceIp];
  };

  renamePhone('Ward phone', '10.0.0.1');
  store.dispatch({ type: 'APP::MOUNT' });
  await settled();
  expect(store.getState().deviceInfo).toMatchObject({ deviceName: 'Ward phone', deviceIp: '10.0.0.1' });

  renamePhone('Halvora 12', '10.0.0.2');
  expect(await comeBack()).toEqual(['Halvora 12', '10.0.0.2']);

  renamePhone('Halvora 13');
  failIpAddress(new Error('no network'));
  expect(await comeBack()).toEqual(['Halvora 12', '10.0.0.2']);
});
