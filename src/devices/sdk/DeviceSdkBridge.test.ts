/*
 * Exercises the assembled bridge against fake native modules that record each call, so the tests
 * see exactly what would reach the SDK. They cover clashing module names, renamed commands,
 * surplus arguments, absent modules and the range of a tracker's user id.
 */
import { NativeModules } from 'react-native';
import { onDeviceEvent } from '#/platform/deviceEvents';
import { activityModules } from './activityModules';
import { bloodPressureModules } from './bloodPressureModules';
import { bloodSugarModules } from './bloodSugarModules';
import { DeviceSdkBridge } from './DeviceSdkBridge';
import { heartModules } from './heartModules';
import { oxygenAndTemperatureModules } from './oxygenAndTemperatureModules';
import { weightModules } from './weightModules';

const GROUPS = [
  bloodPressureModules,
  activityModules,
  oxygenAndTemperatureModules,
  weightModules,
  bloodSugarModules,
  heartModules,
];

const { QC3Module, QC6Module, QC8Module, RD6Module, ZC2Module, ZC7Module, AMProfileModule } = DeviceSdkBridge;

const calls: unknown[][] = [];
/**
 * Each fake method logs its own name followed by every value it received, so a surplus argument
 * would show up.
 */
const native = (...methods: string[]) =>
  Object.fromEntries(methods.map((method) => [method, (...values: unknown[]) => calls.push([method, ...values])]));

// Runs after the bridge has been imported, so these fakes are reached only because a command looks
// up its native module when called.
beforeAll(() => {
  Object.assign(NativeModules, {
    QC3Module: native('setBottleMessageWithInfo'),
    QC6Module: native('disconnect'),
    RD6Module: native('disconnect'),
    ZC2Module: native('setUserId'),
  });
});

beforeEach(() => {
  // Emptied in place, because the fakes hold on to this same array.
  calls.length = 0;
});

test('no module takes the place of another', () => {
  const names = GROUPS.flatMap(Object.keys);
  // Keeps every name that already occurred earlier in the list. In the bridge's spread a repeated
  // name would silently replace the earlier module.
  expect(names.filter((name, place) => names.indexOf(name) !== place)).toEqual([]);
  expect(DeviceSdkBridge.OrlixDeviceManagerModule.WN9).toBe(10086);
  expect(QC8Module.META_IS_CTL).toBe('qc8_isCtl');
});

test('a command reaches the SDK under its name there, with the values that it takes', () => {
  QC3Module.setBottleMessage('mac', 1, 2, 3, 4, 5);
  // Callers in plain script may pass the model as well.
  for (const disconnect of [QC6Module.disConnect, RD6Module.disconnect] as ((...values: string[]) => void)[]) {
    // Each method is declared with one value, so 'model' must be dropped on the way.
    disconnect('mac', 'model');
  }
  expect(calls).toEqual([
    ['setBottleMessageWithInfo', 'mac', 1, 2, 3, 4, 5],
    ['disconnect', 'mac'],
    ['disconnect', 'mac'],
  ]);
});

test('a command to a module that the build lacks does nothing', () => {
  expect(() => DeviceSdkBridge.XP2Module.getBattery('mac')).not.toThrow();
});

test('a user id out of range comes back as an error of the tracker', () => {
  const heard: unknown[] = [];
  const ends = [ZC2Module, ZC7Module].map((module) => onDeviceEvent(module.Event_Notify, (event) => heard.push(event)));
  // The outer two ids lie just beyond the accepted range of 1 to 2147483647, the largest signed
  // 32-bit integer. Only the inner two may reach the SDK.
  for (const id of [0, 1, 2147483647, 2147483648]) ZC2Module.setUserId('mac', id);
  for (const end of ends) end();

  expect(calls).toEqual([
    ['setUserId', 'mac', 1],
    ['setUserId', 'mac', 2147483647],
  ]);
  const error = { mac: 'mac', type: 'ZC2', action: AMProfileModule.ACTION_ERROR_AM };
  // Two bad ids give two events although two streams are heard, so an error sent on both streams
  // would fail here.
  expect(heard).toEqual([expect.objectContaining(error), expect.objectContaining(error)]);
});
