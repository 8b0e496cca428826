import type { Action, Reducer } from '#/store/store';
import type { DeviceErrorMessage } from './deviceErrors';

/** The sessions that search for their device, by the end of their action prefix. Both scales share one. */
export type SessionName = 'RD6' | 'QC6' | 'WL4' | 'XP7' | 'YT9C' | 'ZA8';

/** The steps that all of them go through, each under its own prefix. */
export interface SessionSteps {
  PREPARE_FOR_MEASUREMENT: {};
  CHECK_HAVE_DEVICE: {};
  CHECK_NO_DEVICE: {};
  DISMISS_NO_DEVICE_ALERT: {};
  GO_TO_SETTINGS: {};
  DEVICE_DISCOVERED: { bluetoothMac: string };
  CONNECTED: { deviceType: string; macAddress: string };
  CONNECTION_FAILED: {};
  DISCONNECTED: {};
  DEVICE_BATTERY_RECEIVED: { batteryLevel: number };
  MEASUREMENT_ERROR: { errorMessage: DeviceErrorMessage };
  DISMISS_ERROR_MESSAGE: {};
  PROCESS_TIMEOUT: {};
  CANCEL_CONNECTING_PROCESS: {};
  END_MEASUREMENT: {};
  /** In place of the end, for a session that goes on when its page has gone. */
  END_MEASUREMENT_FINALLY: {};
}

/** Declares the same actions for several sessions. */
export type ActionsOf<Name extends string, Steps> = {
  [Step in keyof Steps & string as `MEASURE_WITH_${Name}::${Step}`]: Steps[Step];
};

declare module '#/store/store' {
  interface ActionFields extends ActionsOf<SessionName, SessionSteps> {}
}

/** An action of that session with its prefix taken off, so that one reducer serves several sessions. */
export function stepIn<Steps>(name: string, action: Action) {
  const prefix = `MEASURE_WITH_${name}::`;
  if (!action.type.startsWith(prefix)) return null;
  return { ...action, step: action.type.slice(prefix.length) } as unknown as {
    [Step in keyof Steps]: { step: Step } & Steps[Step];
  }[keyof Steps];
}

export interface SessionState {
  /** The measure page is open. */
  measurementInSession: boolean;
  deviceDiscovered: boolean;
  connecting: boolean;
  connected: boolean;
  /** The patient has no device of this model. */
  noDevice: boolean;
  errorMessage: DeviceErrorMessage | null;
}

export const NO_SESSION: SessionState = {
  measurementInSession: false,
  deviceDiscovered: false,
  connecting: false,
  connected: false,
  noDevice: false,
  errorMessage: null,
};

/** What every session does with the common steps. `reduceOwn` comes after it, for these and all other actions. */
export function sessionReducer<S extends SessionState>(
  name: SessionName,
  initialState: S,
  reduceOwn: (state: S, action: Action) => S,
): Reducer<S> {
  function reduceCommon(state: S, action: Action): S {
    const taken = stepIn<SessionSteps>(name, action);
    switch (taken?.step) {
      case 'PREPARE_FOR_MEASUREMENT':
        return { ...initialState, measurementInSession: true };
      case 'CHECK_HAVE_DEVICE':
        return { ...state, connecting: true, noDevice: false };
      case 'CHECK_NO_DEVICE':
        return { ...state, connecting: false, noDevice: true };
      case 'DISMISS_NO_DEVICE_ALERT':
      case 'GO_TO_SETTINGS':
        return { ...state, noDevice: false };
      case 'DEVICE_DISCOVERED':
        return { ...state, deviceDiscovered: true };
      case 'CONNECTED':
        return { ...state, connecting: false, connected: true, errorMessage: null };
      case 'CONNECTION_FAILED':
        return { ...state, connecting: false };
      case 'DISCONNECTED':
        return { ...state, connecting: true, connected: false, errorMessage: null };
      case 'MEASUREMENT_ERROR':
        return { ...state, errorMessage: taken.errorMessage };
      case 'DISMISS_ERROR_MESSAGE':
        return { ...state, connecting: !state.connected, errorMessage: null };
      case 'CANCEL_CONNECTING_PROCESS':
        return { ...state, measurementInSession: false };
      case 'END_MEASUREMENT':
      case 'END_MEASUREMENT_FINALLY':
        return initialState;
      default:
        return action.type === 'APP::LOGOUT_RESET' ? initialState : state;
    }
  }
  return (state = initialState, action) => reduceOwn(reduceCommon(state, action), action);
}

/** What a measure page shows. Idle: before the search, and after it has failed. */
export type PageState = 'idle' | 'connecting' | 'ready' | 'measuring';

export function pageStateOf({ connecting, connected, measuring }: SessionState & { measuring?: boolean }): PageState {
  if (connected && !connecting) return measuring ? 'measuring' : 'ready';
  return connecting && !connected && !measuring ? 'connecting' : 'idle';
}
