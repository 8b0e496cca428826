import { nextTurn } from '#/lib/nextTurn';
import { changeNavMode, goBack, navigate } from '#/navigation/navService';
import { groupRoutes } from '#/navigation/routes';
import type { AppServices } from '#/store/services';
import type { Action, Reducer } from '#/store/store';
import { isReadingGroup } from '#/vitals/measurementRecord';

export type RedirectState = Record<string, never>;

const initialState: RedirectState = {};

/** The navigation that an action of another slice leads to. */
function redirection(action: Action): (() => void) | undefined {
  switch (action.type) {
    case 'USER_DEVICES::ADD_DEVICE':
      return () => navigate({ routeName: 'UserDevices', params: { device: action.device } });
    case 'USER_DEVICES::REMOVE_DEVICE':
      return () => goBack();
    case 'CARE_PLAN::REDIRECT_LOGIN':
      return () => changeNavMode('patient');
    case 'AUTH::PROMISE_LOGOUT':
      return () => changeNavMode('guest');
    case 'MEASURE_FORM::VIEW_EXISTING_MEASUREMENT': {
      const { name } = action.measurement.vitalGroup;
      return isReadingGroup(name) ? () => navigate(groupRoutes(name).detail) : undefined;
    }
    default:
      return undefined;
  }
}

export function initRedirect(_app: AppServices): Reducer<RedirectState> {
  return (state = initialState, action) => {
    const redirect = redirection(action);
    if (redirect) nextTurn(redirect);
    return state;
  };
}
