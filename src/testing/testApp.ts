import { initializeAPI } from '#/api/backendApi';
import { initializeStore } from '#/app/reducerMap';
import { initializeKnowledgeBaseAPI } from '#/devices/knowledgeBase';
import type { AppServices } from '#/store/services';
import type { AppState } from '#/store/store';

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
