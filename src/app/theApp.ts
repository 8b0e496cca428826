import { onAppDidMount, onInitializeApp, type PrepareScreens } from './startUp';

export const app = onInitializeApp();

let hasStarted = false;

/** A phone starts when its root has mounted, a browser before that. */
export function startOnce(prepareScreens: PrepareScreens) {
  if (hasStarted) return;
  hasStarted = true;
  void onAppDidMount(app, prepareScreens);
}
