/*
 * Plays a Bluetooth glucose meter by answering its commands with notices. The set-up commands are
 * merely acknowledged; setOfflineModel is what sets the strip sequence going, at once or after the
 * meter has come off its charger. The shared strip sequence decides what happens and when, while
 * the code here words its steps for Android or iOS.
 */
import { sdkConstant } from '../../deviceSdkNames';
import { isAndroid } from '../../os';
import { answer, type SimulatedDevice, type SimulatedModel } from '../model';
import { later, stage } from '../playing';
import { playStrip } from './strip';

declare module '../playing' {
  interface Scene {
    /** The meter hangs on its charger for so many seconds, and measures only then. */
    cablePulledAfter?: number;
  }
}

/** Android sends plain texts, iOS the constants of its profile. */
const named = (text: string, constant: string) => (isAndroid() ? text : sdkConstant('QC6ProfileModule', constant));

const acknowledge = (text: string, constant: string) => answer(() => ({ action: named(text, constant) }));

/**
 * Hands playStrip one callback for each step. The notices are built when the step happens, and
 * error and result carry a value besides the action.
 */
function awaitStrip({ isUp, dropLink, notify }: SimulatedDevice) {
  const tell = (text: string, constant: string) => () => notify({ action: named(text, constant) });
  const error = (code: number) =>
    notify({ action: named('action_error', 'ACTION_ERROR_BG'), [named('error_num', 'ERROR_NUM_BG')]: code });
  const measure = () =>
    playStrip({
      isUp,
      dropLink,
      error,
      stripIn: tell('action_strip_in', 'ACTION_STRIP_IN'),
      stripOut: tell('action_strip_out', 'ACTION_STRIP_OUT'),
      blood: tell('action_get_blood', 'ACTION_GET_BLOOD'),
      // The iOS names are written out here, without the lookup in the profile that the other steps
      // use.
      result: (value) =>
        notify(
          isAndroid()
            ? { action: 'action_result', result_value: value }
            : { action: 'ACTION_RESULT', RESULT_VALUE: value },
        ),
    });

  const { cablePulledAfter } = stage.scene;
  if (cablePulledAfter === undefined) return measure();
  // Android has actions of its own for the charger; iOS tells the same as errors 19 for plugging
  // in and 20 for pulling out.
  const tellCable = (text: string, code: number) => (isAndroid() ? notify({ action: text }) : error(code));
  later(400, () => tellCable('action_enter_charged_state', 19));
  // The strip sequence starts only now, so its times count from here: with 20 seconds on the
  // charger, the strip goes in at 29 seconds, 9 after the cable is out.
  later(cablePulledAfter * 1000, () => {
    tellCable('action_leave_charged_state', 20);
    measure();
  });
}

export const qc6 = {
  model: 'QC6',
  kind: 'Bluetooth meter',
  address: '00A0C6000002',
  commands: {
    getStatusInfo: answer(() =>
      isAndroid()
        ? { action: 'action_get_status_info', info_battery_level: stage.scene.battery }
        : { action: 'ACTION_GET_STATUS_INFO', INFO_BATTERY_LEVEL: stage.scene.battery },
    ),
    setTime: acknowledge('action_set_time', 'ACTION_SET_TIME'),
    setUnit: acknowledge('action_set_unit', 'ACTION_SET_UNIT'),
    startMeasure: acknowledge('action_start_measure', 'ACTION_START_MEASURE'),
    setOfflineModel: awaitStrip,
  },
  scenes: {
    'QC6: high blood sugar': { glucose: 262 },
    'QC6: low blood sugar': { glucose: 58 },
    'QC6: no strip': { strip: 'never inserted' },
    'QC6: no blood': { strip: 'no blood' },
    'QC6: strip pulled out': { strip: 'pulled out' },
    'QC6: on the charger': { battery: 255, cablePulledAfter: 20 },
    'QC6: garbled battery level': { battery: 79.5 },
    'QC6: battery empty': { battery: 4, errorNumber: 0 },
    'QC6: strip pulled while analysing': { errorNumber: 1 },
    'QC6: used strip': { errorNumber: 3 },
    'QC6: too cold': { errorNumber: 5 },
    'QC6: below its range': { errorNumber: 8 },
    'QC6: above its range': { errorNumber: 9 },
    'QC6: cable in while measuring': { errorNumber: 15 },
  },
} satisfies SimulatedModel;
