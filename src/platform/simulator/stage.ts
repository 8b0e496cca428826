import { receiveSmsCode } from '../smsCode';
import { chooseAndroid } from './android/phone';
import { chooseOlderBackEnd } from './olderBackEnd';
import { beginScene, type Scene, stage } from './playing';
import { SCENE_LIST, SCENE_NAMES, SCENES, type SceneName } from './scenes';

/** Starts a scene: `playScene('low battery')` or, from a healthy device, `playScene({ battery: 40 })`. */
export function playScene(chosen: SceneName | Partial<Scene>) {
  if (typeof chosen === 'object') return beginScene(chosen);
  if (!Object.hasOwn(SCENES, chosen)) throw new Error(`No scene "${chosen}". There are: ${SCENE_NAMES.join(', ')}`);
  beginScene(SCENES[chosen]);
}

declare global {
  /** In the browser's console, in development builds. */
  interface HalvoraConsole {
    scenes: readonly SceneName[];
    sceneList: typeof SCENE_LIST;
    scene: typeof playScene;
    /** 10 makes the devices ten times as quick. */
    speed(factor: number): void;
    /** For what only the older back end offers; `false` switches back. */
    olderBackEnd: typeof chooseOlderBackEnd;
    /** In a browser: starts the app anew as on a phone with this version of Android; `false` leaves it. */
    android: typeof chooseAndroid;
    /** The phone gets a text message with this code. */
    textMessage: typeof receiveSmsCode;
  }
  var halvora: HalvoraConsole | undefined;
}

globalThis.halvora = {
  scenes: SCENE_NAMES,
  sceneList: SCENE_LIST,
  scene: playScene,
  olderBackEnd: chooseOlderBackEnd,
  android: chooseAndroid,
  textMessage: receiveSmsCode,
  speed: (factor) => {
    stage.speed = factor;
  },
};
