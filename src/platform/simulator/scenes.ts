import type { BluetoothState } from '../bluetoothState';

/** How the simulated devices behave. */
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
  bloodPressure: { systolic: number; diastolic: number; heartRate: number; irregular?: boolean };
}

const HEALTHY: Scene = {
  nearby: true,
  neighbours: [],
  bluetooth: 'on',
  connection: 'made',
  silent: false,
  battery: 80,
  bloodPressure: { systolic: 118, diastolic: 76, heartRate: 68 },
};

/** Each scene tells what is otherwise than with a healthy device. */
const SCENES = {
  'healthy monitor': {},
  'nobody there': { nearby: false },
  'several devices': { neighbours: ['00A0D6000A11', '00A0D6000B22'] },
  'Bluetooth off': { bluetooth: 'off' },
  'Bluetooth forbidden': { bluetooth: 'unauthorized' },
  'wrong device': { address: 'F0F0F0F0F0F0' },
  'connection refused': { connection: 'refused' },
  'connection unanswered': { connection: 'unanswered' },
  'silence after connecting': { silent: true },
  'cuff too loose': { errorNumber: 4 },
  'device error': { errorNumber: 12 },
  'low battery': { battery: 8, errorNumber: 13 },
  'lost link': { linkLostAfter: 8 },
  charging: { battery: 255 },
  'critically high': { bloodPressure: { systolic: 185, diastolic: 122, heartRate: 88 } },
  'critically low': { bloodPressure: { systolic: 78, diastolic: 46, heartRate: 58 } },
  'irregular heartbeat': { bloodPressure: { systolic: 126, diastolic: 82, heartRate: 91, irregular: true } },
} satisfies Record<string, Partial<Scene>>;

export type SceneName = keyof typeof SCENES;

export const SCENE_NAMES = Object.keys(SCENES) as SceneName[];

/** The scene of that name, or a healthy device with the given changes. */
export function sceneOf(chosen: SceneName | Partial<Scene>): Scene {
  if (typeof chosen === 'object') return { ...HEALTHY, ...chosen };
  if (!Object.hasOwn(SCENES, chosen)) throw new Error(`No scene "${chosen}". There are: ${SCENE_NAMES.join(', ')}`);
  return { ...HEALTHY, ...SCENES[chosen] };
}
