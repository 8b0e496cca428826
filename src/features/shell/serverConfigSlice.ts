import { defaultServer, ENVIRONMENT, ENVIRONMENTS, SERVER_LIST, type ServerEntry } from '#/platform/environments';
import type { AppServices } from '#/store/services';
import { createActions, type Reducer, type Thunk } from '#/store/store';

const actions = createActions(['SWITCH_TO_SERVER'], 'SERVER_CONFIG');

declare module '#/store/store' {
  interface ActionFields {
    'SERVER_CONFIG::SWITCH_TO_SERVER': { server: ServerEntry };
  }
}

export interface ServerConfigState {
  currentServer: ServerEntry;
  availableServers: ServerEntry[];
}

let app: AppServices;

export function initServerConfig(services: AppServices): Reducer<ServerConfigState> {
  app = services;
  if (!defaultServer) throw new Error(`No server for the build environment "${ENVIRONMENT}"`);
  const initialState: ServerConfigState = {
    currentServer: defaultServer,
    availableServers: SERVER_LIST.filter((entry) => ENVIRONMENTS[ENVIRONMENT].availableServers.includes(entry.key)),
  };
  return (state = initialState, action) =>
    action.type === actions.SWITCH_TO_SERVER ? { ...state, currentServer: action.server } : state;
}

/** Moves the app to another server until it is closed, and signs the patient out. */
export const switchToServer =
  (key: string): Thunk<void> =>
  (dispatch, getState) => {
    const server = getState().serverConfig.availableServers.find((entry) => entry.key === key);
    if (!server) {
      console.warn('switchToServer', key, 'is not available');
      return;
    }
    console.log('switchToServer', key, server.label);
    app._switchToServer(server);
    dispatch({ type: actions.SWITCH_TO_SERVER, server });
    dispatch({ type: 'AUTH::DO_LOGOUT' });
  };
