import type { AppState } from '#/store/store';
import { useLocalBackend as startLocalBackend } from './localBackend';
import { createTestApp } from './testApp';

/** The app of a signed-in patient, before a fresh local back end. */
export function signedInApp(isHV: boolean, username = 'maria', stored: Parameters<typeof createTestApp>[0] = {}) {
  const backend = startLocalBackend();
  const patient = backend.services.patients.find((each) => each.username === username);
  if (!patient) throw new Error(`No patient ${username}`);
  const sessionToken = backend.services.openSession(patient);
  const user = { id: btoa(`accounts:${patient.memberId}`), username } as AppState['auth']['user'];
  const app = createTestApp({
    ...stored,
    functionality: { ...stored.functionality, isHV },
    auth: { isLoggedIn: true, user, sessionCredentials: { sessionToken } },
  });
  const { api } = app;
  if (!api) throw new Error('No API object');
  api.headers.set('x-session-token', sessionToken);
  return { app, api, backend, patient };
}
