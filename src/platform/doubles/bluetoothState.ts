import type { BluetoothState } from '../bluetoothState';

let state: BluetoothState = 'on';
let patientAgrees = true;
let failure: Error | null = null;

export const setBluetoothState = (now: BluetoothState) => {
  state = now;
  patientAgrees = true;
  failure = null;
};

/** The next requests to switch Bluetooth on are refused. */
export const refuseBluetooth = () => {
  patientAgrees = false;
};

/** From now on the phone doesn't answer, until its state is set. */
export const failBluetooth = (error: Error) => {
  failure = error;
};

export const readBluetoothState = async (): Promise<BluetoothState> => {
  if (failure) throw failure;
  return state;
};

export const switchBluetoothOn = async (): Promise<boolean> => {
  if (failure) throw failure;
  if (patientAgrees) state = 'on';
  return state === 'on';
};
