import type { AppServices } from '#/store/services';
import type { AppState } from '#/store/store';
import { setOnline } from './measurementsTesting';
import { signedInApp } from './signedInApp';
import { createTestApp } from './testApp';

/** The network goes and comes back, which wakes every queue. */
export function reconnect(app: AppServices) {
  setOnline(app, false);
  setOnline(app, true);
}

export function onlineApp(isHV: boolean, username: string) {
  const phone = signedInApp(isHV, username);
  setOnline(phone.app, true);
  return phone;
}

/** The app as it starts again with what was stored of these slices, in the same session and off line. */
export function restarted({ store }: AppServices, ...keys: (keyof AppState)[]) {
  const state = store.getState();
  const stored = ['auth', 'functionality', ...keys].map((key) => [key, state[key as keyof AppState]]);
  const app = createTestApp(JSON.parse(JSON.stringify(Object.fromEntries(stored))));
  app.api?.headers.set('x-session-token', state.auth.sessionCredentials.sessionToken ?? '');
  return app;
}
