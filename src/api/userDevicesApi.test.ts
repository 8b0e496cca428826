import { signedInApp } from '#/testing/signedInApp';
import { latestApp } from '../../local-backend/domains/devices';
import type { DeviceListEntry } from './userDevicesApi';

const entry = (vitalType: string, deviceId: string, monitorMethod = 'APP_MONITOR') =>
  ({
    vitalType,
    monitorMethod,
    devices: [{ deviceId, deviceModel: vitalType === 'BP' ? 'RD6' : 'WL4', deviceType: vitalType }],
  }) as DeviceListEntry;

test('the product back end files one entry at a time and removes by address', async () => {
  const { api } = signedInApp(true, 'omar');
  await api.userDevices.uploadUserDevicesInfo([], 0, undefined, entry('BP', 'A1'));
  await api.userDevices.uploadUserDevicesInfo([], 0, undefined, entry('HS', 'B2', 'CELLULAR_DEVICE'));
  const { devices, deviceList, fixTag } = await api.userDevices.getUserDevicesInfo();
  expect(devices).toEqual([{ deviceType: 'RD6', macAddress: 'A1' }]);
  expect(deviceList).toHaveLength(2);
  expect(fixTag).toBe(0);

  await api.userDevices.uploadUserDevicesInfo([], 0, 'A1', entry('HS', 'C3'));
  const after = await api.userDevices.getUserDevicesInfo();
  expect(after.deviceList).toEqual([entry('HS', 'B2', 'CELLULAR_DEVICE')]);
});

test('the GraphQL back end keeps the whole list, with its tag when there is one', async () => {
  const { api, backend } = signedInApp(false, 'omar');
  const devices = [{ deviceType: 'RD6', macAddress: 'A1' }];
  await api.userDevices.uploadUserDevicesInfo(devices, 7);
  expect(await api.userDevices.getUserDevicesInfo()).toEqual({ devices, fixTag: 7 });
  await api.userDevices.uploadUserDevicesInfo(devices);
  expect(await api.userDevices.getUserDevicesInfo()).toEqual({ devices, fixTag: 0 });

  // An older back end knows no tag.
  await api.userDevices.uploadUserDevicesInfo(devices, 7);
  backend.faults.add({ kind: 'refuse', path: 'getUserDevicesInfo', msg: 'failed with status 400', times: 1 });
  expect(await api.userDevices.getUserDevicesInfo()).toEqual({ devices, fixTag: 0 });
  backend.faults.add({ kind: 'refuse', path: 'getUserDevicesInfo', msg: 'failed with status 500', times: 1 });
  await expect(api.userDevices.getUserDevicesInfo()).rejects.toThrow('status 500');
});

describe('the newest version of the app', () => {
  const update = async (isHV: boolean, version: string, forceUpdate = false) => {
    const { api, backend } = signedInApp(isHV, 'maria', { deviceInfo: { version } });
    Object.assign(latestApp(backend.services), { latestVersion: '1.40.0', forceUpdate });
    return api.appVersionCheck.getAppUpgradeInfo();
  };

  test('with the product back end', async () => {
    expect(await update(true, '1.9.0')).toMatchObject({ hasNewerVersion: true, hasOptionalUpdate: true });
    expect(await update(true, '1.9.0', true)).toMatchObject({ forceUpdate: true, hasOptionalUpdate: false });
    expect(await update(true, '1.40.0', true)).toMatchObject({ hasNewerVersion: false, forceUpdate: false });
  });

  test('with the GraphQL back end no update is forced', async () => {
    const info = await update(false, '1.9.0', true);
    expect(info).toMatchObject({ appVersion: '1.40.0', upgradeFlag: true });
    expect(info.forceUpdate).toBeUndefined();
  });
});
