/*
 * Measures oxygen saturation and pulse with an XP7. Once connected, the session asks for the
 * battery level, and the answer starts the measurement. Live readings then go into the store for
 * the page to draw, until a result with an oxygen value above 0 is reported. An action passes
 * through three reducers in turn: the steps common to all sessions, those of the quick sessions,
 * and this module's own, which has the last word.
 */
import { DeviceSdkBridge } from '#/devices/sdk/DeviceSdkBridge';
import type { DeviceNotice } from '#/devices/sdk/listenToDevice';
import type { AppServices } from '#/store/services';
import { createActions, type Reducer } from '#/store/store';
import { format } from '#/vitals/units';
import { createQuickSession, NO_QUICK_SESSION, type QuickSessionState, reduceQuickSession } from '../quickSession';
import { sessionReducer } from '../sessionState';

const actions = createActions(['DEVICE_ONLINE_PRESSURE', 'MEASUREMENT_RESULT'], 'MEASURE_WITH_XP7');

declare module '#/store/store' {
  interface ActionFields {
    'MEASURE_WITH_XP7::DEVICE_ONLINE_PRESSURE': {
      pressure: number;
      wave: number[];
      heartbeat: number;
      bloodoxygen: number;
      pi: number;
    };
    'MEASURE_WITH_XP7::MEASUREMENT_RESULT': {
      value: { heart_rate: number; oxygen_saturation: number; perfusion_index: number };
      unit: '%';
      deviceModel: 'XP7';
    };
  }
}

export interface MeasureWithXP7State extends QuickSessionState {
  /** In percent; 0 while it isn't known. */
  batteryLevel: number;
  /**
   * Turns true with a live reading, not with the command to start.
   */
  measuring: boolean;
  /** The strength of the pulse. */
  onlinePressure: number;
  /** The pulse rate. */
  onlineHeartBeat: number;
  /** The wave of this measurement so far, and its latest stretch. */
  onlinePulseWaveArray: number[];
  /**
   * Null until the first live reading. It isn't part of `AT_REST`, so a lost link leaves it as it
   * was.
   */
  newWaveletArray: number[] | null;
  bloodOxygen?: number;
  /** Perfusion index. */
  pi?: number;
}

/**
 * What a lost link or a dismissed error clears. Battery level, oxygen and perfusion index are left
 * out and keep their last values.
 */
const AT_REST = { measuring: false, onlinePressure: 0, onlineHeartBeat: 0, onlinePulseWaveArray: [] };

const initialState: MeasureWithXP7State = { ...NO_QUICK_SESSION, ...AT_REST, batteryLevel: 0, newWaveletArray: null };

/**
 * `session` and `reducer` are constants declared further down, so this may be called only after
 * the module has loaded.
 */
export const initMeasureWithXP7 = (app: AppServices): Reducer<MeasureWithXP7State> => session.init(app, reducer);

const reducer = sessionReducer('XP7', initialState, (before, action) => {
  const state = reduceQuickSession('XP7', before, action);
  switch (action.type) {
    case 'MEASURE_WITH_XP7::DEVICE_BATTERY_RECEIVED':
      return { ...state, batteryLevel: action.batteryLevel };
    // With [5, 6] gathered and [7, 8] arriving, the whole wave becomes [5, 6, 7, 8] and the latest
    // stretch [7, 8]. The array is copied, never extended in place, which also keeps the empty one
    // in `AT_REST` empty.
    case actions.DEVICE_ONLINE_PRESSURE:
      return {
        ...state,
        measuring: true,
        onlinePressure: action.pressure,
        onlineHeartBeat: action.heartbeat,
        onlinePulseWaveArray: [...state.onlinePulseWaveArray, ...action.wave],
        newWaveletArray: action.wave,
        bloodOxygen: action.bloodoxygen,
        pi: action.pi,
      };
    // The common reducer has set the connection flags by now; this only adds that the next wave
    // starts from nothing.
    case 'MEASURE_WITH_XP7::DISCONNECTED':
    case 'MEASURE_WITH_XP7::DISMISS_ERROR_MESSAGE':
      return { ...state, ...AT_REST };
    default:
      return state;
  }
});

const { XP7Module, POProfileModule: PO } = DeviceSdkBridge;

const session = createQuickSession({
  name: 'XP7',
  group: 'PO',
  variants: ['XP7M'],
  takesLongIdentifiers: true,
  onConnected: (): void => XP7Module.getBattery(session.mac()),
  onNotice,
});

function onNotice(notice: DeviceNotice): void {
  // A field that the notice lacks counts as 0, so a battery notice gives oxygen 0 and pulse 0
  // here, and its branch uses neither.
  const number = (key: string) => Number(notice[key] ?? 0);
  const oxygen = number(PO.BLOOD_OXYGEN_PO);
  const pulse = number(PO.PULSE_RATE_PO);
  const pi = format(number(PO.PI_PO)).decimals(2).round();

  if (notice.action === PO.ACTION_BATTERY_PO) {
    session.reportBattery(number(PO.BATTERY_PO));
    XP7Module.startMeasure(session.mac());
  } else if (notice.action === PO.ACTION_LIVEDA_PO) {
    // A reading without a wave still updates the numbers; it adds nothing to the gathered wave and
    // makes the latest stretch empty.
    const wave = notice[PO.PULSE_WAVE_PO];
    session.dispatch({
      type: actions.DEVICE_ONLINE_PRESSURE,
      pressure: number(PO.PULSE_STRENGTH_PO),
      wave: Array.isArray(wave) ? wave : [],
      heartbeat: pulse,
      bloodoxygen: oxygen,
      pi,
    });
  } else if (notice.action === PO.ACTION_RESULTDATA_PO && oxygen > 0) {
    // Only reached with oxygen above 0: a result with 97 is reported, one with 0 or without the
    // field is ignored and the session goes on. The model is given as 'XP7' for the variant too.
    session.reportResult({
      type: actions.MEASUREMENT_RESULT,
      value: { heart_rate: pulse, oxygen_saturation: oxygen, perfusion_index: pi },
      unit: '%',
      deviceModel: 'XP7',
    });
  }
}

export const {
  prepareForMeasurement,
  endMeasurement,
  cancelConnectingProcess,
  dismissErrorMessage,
  dismissNoDeviceAlert,
  goToSettings,
} = session.operations;
