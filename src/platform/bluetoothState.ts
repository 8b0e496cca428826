import { nativeRadios } from './phoneRadios';

/** Android knows "on" and "off" alone. */
export type BluetoothState = 'on' | 'off' | 'unauthorized' | 'unsupported' | 'resetting' | 'unknown';

type Stage = typeof import('./simulator/playing').stage;

const stage: Stage | null =
  process.env.EXPO_PUBLIC_ENVIRONMENT === 'development' ? require('./simulator/playing').stage : null;

export async function readBluetoothState(): Promise<BluetoothState> {
  if (nativeRadios) return (await nativeRadios.bluetoothState()) as BluetoothState;
  return stage?.scene.bluetooth ?? 'unsupported';
}

/** Only Android lets an app ask for it. Answers whether Bluetooth is on now: the patient may refuse. */
export async function switchBluetoothOn(): Promise<boolean> {
  if (nativeRadios) return nativeRadios.switchBluetoothOn();
  if (stage) stage.scene.bluetooth = 'on';
  return stage !== null;
}
