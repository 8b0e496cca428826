import { watchNetwork } from '#/platform/network';
import type { AppServices } from '#/store/services';
import { createActions, type Reducer } from '#/store/store';

const actions = createActions(['CONNECTION_CHANGE_LISTENER', 'CONNECTION_CHANGE', 'CONNECTION_RENEWED'], 'NET_INFO');

declare module '#/store/store' {
  interface ActionFields {
    'NET_INFO::CONNECTION_CHANGE_LISTENER': NetInfoState;
    'NET_INFO::CONNECTION_CHANGE': NetInfoState;
    /** Still on line, but in another way, or again as far as the internet. */
    'NET_INFO::CONNECTION_RENEWED': {};
  }
}

export interface NetInfoState {
  isConnected: boolean;
  connectionType: string;
  effectiveTypeConnectionType: string;
}

/** Off line until the phone reports otherwise. */
const initialState: NetInfoState = {
  isConnected: false,
  connectionType: 'none',
  effectiveTypeConnectionType: 'unknown',
};

export function initNetInfo(_app: AppServices): Reducer<NetInfoState> {
  let stopWatching = () => {};

  return (state = initialState, action) => {
    switch (action.type) {
      case 'APP::MOUNT': {
        const { asyncDispatch } = action;
        stopWatching();
        stopWatching = watchNetwork(({ isConnected, type }) =>
          asyncDispatch({
            type: actions.CONNECTION_CHANGE_LISTENER,
            isConnected,
            connectionType: type,
            effectiveTypeConnectionType: type,
          }),
        );
        return state;
      }
      case 'APP::UNMOUNT':
        stopWatching();
        return state;
      case actions.CONNECTION_CHANGE_LISTENER: {
        const { isConnected, connectionType, effectiveTypeConnectionType } = action;
        const report = { isConnected, connectionType, effectiveTypeConnectionType };
        if (isConnected !== state.isConnected) action.asyncDispatch({ type: actions.CONNECTION_CHANGE, ...report });
        else if (isConnected) action.asyncDispatch({ type: actions.CONNECTION_RENEWED });
        return report;
      }
      default:
        return state;
    }
  };
}
