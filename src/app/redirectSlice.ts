import { changeNavMode, goBack, navigate } from './navService';
import { nextTurn } from './nextTurn';
import type { AppServices } from './services';
import type { Action, Reducer } from './store';

export type RedirectState = Record<string, never>;

const initialState: RedirectState = {};

/** `BP` opens `BpMeasurementDetail`. */
const detailRoute = (group: string) =>
  `${group.charAt(0).toUpperCase()}${group.slice(1).toLowerCase()}MeasurementDetail`;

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
    case 'MEASURE_FORM::VIEW_EXISTING_MEASUREMENT':
      return () => navigate(detailRoute(action.measurement.vitalGroup.name));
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
