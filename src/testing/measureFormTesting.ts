import { SUPPORTED_VITAL_GROUPS } from '#/devices/knowledgeBase';
import { register, type UserDevice } from '#/devices/userDevicesRegistry';
import { selectVitalGroup } from '#/measurement/form/measureFormSlice';
import type { NavigationTarget } from '#/navigation/routes';
import type { AppServices } from '#/store/services';
import type { PlainAction } from '#/store/store';
import type { ReadingGroupName, VitalGroupName } from '#/vitals/measurementRecord';
import { phone } from './measurementsTesting';
import { createTestApp } from './testApp';

type Result = Extract<PlainAction, { type: `MEASURE_WITH_${string}::MEASUREMENT_RESULT` }>;

export const pressure = (systolic: number, diastolic: number, arrhythmia = false): Result => ({
  type: 'MEASURE_WITH_RD6::MEASUREMENT_RESULT',
  value: { systolic, diastolic, heart_rate: 70, arrhythmia, wavelet: [] },
  unit: 'mmHg',
  deviceModel: 'RD6',
});

export const bloodSugar = (value: number, deviceModel: 'QC6' | 'QA7' = 'QC6') =>
  ({ type: `MEASURE_WITH_${deviceModel}::MEASUREMENT_RESULT`, value, unit: 'mg/dL', deviceModel }) as Result;

const RUNNING = [
  'nextTick',
  'queueMicrotask',
  'setImmediate',
  'clearImmediate',
  'setInterval',
  'clearInterval',
  'setTimeout',
  'clearTimeout',
] as const;

/** Sets the phone's clock; timers go on as ever. `jest.useRealTimers` undoes it. */
export const setClock = (now: number) => jest.useFakeTimers({ now, doNotFake: [...RUNNING] });

/** Queued work and the next turn are over; timers have not run. */
export const nextTurns = () => new Promise<void>((resolve) => setImmediate(resolve));

/** The app as it comes back from what the phone had stored when it was killed. */
export function restarted({ store }: AppServices): AppServices {
  const { auth, measureForm, measurements, netInfo, functionality } = store.getState();
  const again = createTestApp(JSON.parse(JSON.stringify({ auth, measureForm, measurements, netInfo, functionality })));
  again.store.dispatch({ type: 'APP::READY' });
  return again;
}

/** A phone whose screens are only noted down: what was opened, and how. */
export function measuringPhone(options: Parameters<typeof phone>[0] = {}) {
  const opened: unknown[][] = [];
  let devices = 0;
  const { app, ...rest } = phone(options);
  Object.assign(app.navigation, {
    navigate: (target: NavigationTarget) =>
      opened.push(typeof target === 'string' ? ['navigate', target] : ['navigate', target.routeName, target.params]),
    dispatch: ({ type, payload }: { type: string; payload: { name: string; params?: object } }) =>
      opened.push([type.toLowerCase(), payload.name, payload.params]),
    goBack: () => opened.push(['back']),
  });
  const { dispatch } = app.store;
  const form = () => app.store.getState().measureForm;

  const select = (name: VitalGroupName) =>
    dispatch(selectVitalGroup(SUPPORTED_VITAL_GROUPS.find((group) => group.name === name) ?? null));

  /** Ends a measurement, and gives what it opened. */
  async function measure(group: ReadingGroupName, result: Result) {
    select(group);
    opened.length = 0;
    dispatch(result);
    const atOnce = opened.length;
    await nextTurns();
    return { atOnce, screen: opened[0] };
  }

  const registered = (model: string): UserDevice => {
    const device = app.knowledgeBase.devices.getSupportedDevices().find((each) => each.model === model);
    if (!device) throw new Error(`No device ${model}`);
    devices += 1;
    return register({ ...device, bluetoothMac: String(devices).padStart(12, '0') });
  };

  return { ...rest, app, opened, form, select, measure, registered };
}
