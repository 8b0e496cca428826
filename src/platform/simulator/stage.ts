import { SCENE_NAMES, type Scene, type SceneName, sceneOf } from './scenes';

/** What is played at present. */
export const stage = { scene: sceneOf('healthy monitor'), speed: 1 };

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

/** Starts a scene: `playScene('low battery')` or, from a healthy device, `playScene({ battery: 40 })`. */
export function playScene(chosen: SceneName | Partial<Scene>) {
  stage.scene = sceneOf(chosen);
  for (const timer of timers) clearTimeout(timer);
  timers.clear();
  for (const listener of changeListeners) listener();
}

declare global {
  /** In the browser's console, in development builds. */
  interface HalvoraConsole {
    scenes: readonly SceneName[];
    scene: typeof playScene;
    /** 10 makes the devices ten times as quick. */
    speed(factor: number): void;
  }
  var halvora: HalvoraConsole | undefined;
}

globalThis.halvora = {
  scenes: SCENE_NAMES,
  scene: playScene,
  speed: (factor) => {
    stage.speed = factor;
  },
};
