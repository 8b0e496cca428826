import type { BluetoothState } from '../bluetoothState';

/** How the simulated devices behave. A model adds what only it knows, in its own file. */
export interface Scene {
  /** Whether a scan finds a device at all. */
  nearby: boolean;
  /** The address the device answers with; without one it is the address of the demo patient's own device. */
  address?: string;
  /** Addresses of further devices of the same model that answer a scan. */
  neighbours: string[];
  /** What the phone says of its own Bluetooth. */
  bluetooth: BluetoothState;
  /** What becomes of a request to connect. */
  connection: 'made' | 'refused' | 'unanswered';
  /** The device connects and then answers nothing. */
  silent: boolean;
  /** In percent; 255 while the device is charging. */
  battery: number;
  /** Every measurement ends in this error of the device. */
  errorNumber?: number;
  /** Every measurement loses the link after so many seconds. */
  linkLostAfter?: number;
}

const HEALTHY: Scene = {
  nearby: true,
  neighbours: [],
  bluetooth: 'on',
  connection: 'made',
  silent: false,
  battery: 80,
};

/** What is played at present. */
export const stage = { scene: { ...HEALTHY }, speed: 1 };

const timers = new Set<ReturnType<typeof setTimeout>>();
const changeListeners: (() => void)[] = [];

/** Does the work after so many milliseconds of the scene's own time, unless another scene has begun by then. */
export function later(milliseconds: number, work: () => void): () => void {
  const timer = setTimeout(() => {
    timers.delete(timer);
    work();
  }, milliseconds / stage.speed);
  timers.add(timer);
  return () => {
    clearTimeout(timer);
    timers.delete(timer);
  };
}

/** Each simulated part tells here how it starts anew with a new scene. */
export const onNewScene = (listener: () => void) => changeListeners.push(listener);

/** From now on the devices are healthy but for these changes. */
export function beginScene(changes: Partial<Scene>) {
  stage.scene = { ...HEALTHY, ...changes };
  for (const timer of timers) clearTimeout(timer);
  timers.clear();
  for (const listener of changeListeners) listener();
}
