/*
 * Keeps the testing mode's state: a blood pressure chosen by a tester, an arrhythmia switch and
 * three configuration flags. Entering patient mode makes the reducer dispatch loadConfiguration,
 * which works the flags out itself when isHV is set and asks the back end otherwise; both ways end
 * in RESOLVE_GET_CONFIG. The remaining actions touch the reading or the switch. initMockStore has
 * to run first, since it stores the services through which the request is made.
 */
import { track, trackWithProperties } from '#/analytics/client';
import {
  EVEN_GET_SYSTEM_CONFIGURE_FAILED,
  EVEN_GET_SYSTEM_CONFIGURE_SUCCESS,
  EVEN_GET_SYSTEM_CONFIGURE_SUCCESS_MOCK,
} from '#/analytics/events';
import type { DynamicConfigs } from '#/api/mockApi';
import { ENVIRONMENT, TEST_ORGANIZATION } from '#/platform/environments';
import type { AppServices } from '#/store/services';
import type { AppState } from '#/store/store';
import { createActions, type PlainAction, type Reducer, type Thunk } from '#/store/store';

const actions = createActions(['SET_VALUE', 'CLEAR_VALUE', 'RESOLVE_GET_CONFIG', 'TOGGLE_ARRHYTHMIA'], 'MOCK_TEST');

declare module '#/store/store' {
  interface ActionFields {
    'MOCK_TEST::SET_VALUE': { systolic: number; diastolic: number };
    'MOCK_TEST::CLEAR_VALUE': {};
    'MOCK_TEST::RESOLVE_GET_CONFIG': DynamicConfigs;
    'MOCK_TEST::TOGGLE_ARRHYTHMIA': {};
  }
}

/** `chatViaCHS` and `isInternalService`: chat and notifications go through the app's own service. */
export interface MockState extends DynamicConfigs {
  /** The tester's reading in mmHg; 0 means none. */
  systolic: number;
  diastolic: number;
  arrhythmia: boolean;
}

const initialState: MockState = {
  systolic: 0,
  diastolic: 0,
  isTesting: false,
  arrhythmia: false,
  chatViaCHS: true,
  isInternalService: true,
};

const OWN_SERVICES = { chatViaCHS: true, isInternalService: true };

let app: AppServices;

/** The testing mode, in which testers hand the app a blood pressure of their choice. */
export function initMockStore(services: AppServices): Reducer<MockState> {
  app = services;
  return mockReducer;
}

const mockReducer: Reducer<MockState> = (state = initialState, action) => {
  switch (action.type) {
    // The state returned here is unchanged; the flags follow once the thunk dispatches
    // RESOLVE_GET_CONFIG. Other modes load nothing.
    case 'NAV_SERVICE::CHANGE_NAV_MODE':
      if (action.navMode === 'patient') action.asyncDispatch(loadConfiguration());
      return state;
    case actions.RESOLVE_GET_CONFIG: {
      // Picks the three flags by name, so the action's type and extra fields of an answer stay out
      // of the state.
      const { isTesting, chatViaCHS, isInternalService } = action;
      return { ...state, isTesting, chatViaCHS, isInternalService };
    }
    case actions.SET_VALUE:
      return { ...state, systolic: action.systolic, diastolic: action.diastolic };
    case actions.CLEAR_VALUE:
      // The arrhythmia switch keeps its position; clearing a reading does not turn it off.
      return { ...state, systolic: 0, diastolic: 0 };
    case actions.TOGGLE_ARRHYTHMIA:
      return { ...state, arrhythmia: !state.arrhythmia };
    default:
      return state;
  }
};

/** A patient without an organisation is nobody's tester, also while no test organisation is set. */
function isTester({ userProfile }: AppState) {
  // Only the first role is looked at; no roles or no organisation gives undefined.
  const organization = userProfile.allRoles?.[0]?.organization?.id;
  // The comparison alone would not do: with both sides undefined, undefined === undefined is true.
  return Boolean(organization) && organization === TEST_ORGANIZATION;
}

const loadConfiguration = (): Thunk<Promise<void>> => async (dispatch, getState) => {
  const resolve = (configs: DynamicConfigs) => dispatch({ type: actions.RESOLVE_GET_CONFIG, ...configs });
  const state = getState();
  if (state.functionality.isHV) {
    track(EVEN_GET_SYSTEM_CONFIGURE_SUCCESS_MOCK);
    // Outside production everybody tests, whatever the organisation; in production the patient has
    // to pass isTester.
    resolve({ isTesting: ENVIRONMENT !== 'production' || isTester(state), ...OWN_SERVICES });
    return;
  }
  // A missing api and a rejected request both come out as undefined, which selects the fallback
  // below: not testing, own services. The flags are therefore set after a failure too.
  const configs = await app.api?.mock.getSystemDynamicConfigs().catch(() => undefined);
  if (configs) trackWithProperties(EVEN_GET_SYSTEM_CONFIGURE_SUCCESS, { ...configs });
  else trackWithProperties(EVEN_GET_SYSTEM_CONFIGURE_FAILED, { isTesting: false, ...OWN_SERVICES });
  resolve(configs ?? { isTesting: false, ...OWN_SERVICES });
};

export const setValue = (systolic: number, diastolic: number): PlainAction => ({
  type: actions.SET_VALUE,
  systolic,
  diastolic,
});

export const clearValue = (): PlainAction => ({ type: actions.CLEAR_VALUE });

export const toggleArrhythmia = (): PlainAction => ({ type: actions.TOGGLE_ARRHYTHMIA });
