import { nextChange } from '#/store/store';
import { onAppDidMount, onInitializeApp, type PrepareScreens } from './startUp';

export const app = onInitializeApp();

let hasStarted = false;

/** No mode can take the loading screen's place before that, and a slow phone may need longer than its time. */
async function navigatorIsReady() {
  while (!app.store.getState().navService.initialized) await nextChange(app.store);
}

/** A phone starts when its root has mounted, a browser before that. */
export function startOnce(prepareScreens: PrepareScreens) {
  if (hasStarted) return;
  hasStarted = true;
  void onAppDidMount(app, async () => {
    await prepareScreens();
    await navigatorIsReady();
  });
}
