import { FITNESS_SCENES } from './fitness';
import { MEETING_SCENES } from './meetingScenes';
import { MODELS, type ModelSceneName } from './models';
import type { Scene } from './playing';

export type { Scene } from './playing';

/** What may happen with any model. Each scene tells what is otherwise than with a healthy device. */
const COMMON_SCENES = {
  'healthy monitor': {},
  'nobody there': { nearby: false },
  'several devices': { neighbours: ['00A0D6000A11', '00A0D6000B22'] },
  'Bluetooth off': { bluetooth: 'off' },
  'Bluetooth forbidden': { bluetooth: 'unauthorized' },
  'wrong device': { address: 'F0F0F0F0F0F0' },
  'connection refused': { connection: 'refused' },
  'connection unanswered': { connection: 'unanswered' },
  'silence after connecting': { silent: true },
  'device error': { errorNumber: 12 },
  'low battery': { battery: 8, errorNumber: 13 },
  'lost link': { linkLostAfter: 8 },
  charging: { battery: 255 },
} satisfies Record<string, Partial<Scene>>;

export type SceneName =
  keyof typeof COMMON_SCENES | keyof typeof FITNESS_SCENES | keyof typeof MEETING_SCENES | ModelSceneName;

export const SCENES: Record<SceneName, Partial<Scene>> = Object.assign(
  {},
  COMMON_SCENES,
  FITNESS_SCENES,
  ...MODELS.map(({ scenes }) => scenes),
  MEETING_SCENES,
);

const namesUnder = (title: string, scenes = {}) => Object.keys(scenes).map((name) => ({ title, name }));

/** Each scene with what it happens to. */
export const SCENE_LIST = [
  ...namesUnder('Any device', COMMON_SCENES),
  ...MODELS.flatMap(({ kind, scenes }) => namesUnder(kind, scenes)),
  ...namesUnder('Step counter', FITNESS_SCENES),
  ...namesUnder('Video visit', MEETING_SCENES),
];

export const SCENE_NAMES = Object.keys(SCENES) as SceneName[];
