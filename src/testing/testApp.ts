import { initializeAPI } from '#/api/backendApi';
import type { AppState } from '#/app/reducerMap';
import type { AppServices } from '#/app/services';
import { initializeStore } from '#/app/store';
import { initializeKnowledgeBaseAPI } from '#/devices/knowledgeBase';

/** The app context with all slices, as after a restore of what `stored` holds; no screen, no navigator. */
export function createTestApp(stored: { [K in keyof AppState]?: Partial<AppState[K]> } = {}): AppServices {
  const app = { api: null, persistor: null } as unknown as AppServices;
  app.store = initializeStore(app);
  app.knowledgeBase = initializeKnowledgeBaseAPI();
  app._switchToServer = (server) => {
    app.api = initializeAPI(server, app.store.getState);
  };
  app.store.dispatch({ type: 'persist/REHYDRATE', payload: stored as Partial<AppState> });
  app._switchToServer(app.store.getState().serverConfig.currentServer);
  return app;
}
