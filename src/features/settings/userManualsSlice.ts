import { nextTurn } from '#/lib/nextTurn';
import type { AppServices } from '#/store/services';
import { createActions, type Reducer, type Thunk } from '#/store/store';

const actions = createActions(['INITIALIZE'], 'USER_MANUALS');

declare module '#/store/store' {
  interface ActionFields {
    'USER_MANUALS::INITIALIZE': { deviceModel: ManualModel };
  }
}

/** The devices that have a manual, in the order of the list. */
export const MANUAL_MODELS = ['QA7', 'RD6', 'WL4', 'QC6'] as const;

export type ManualModel = (typeof MANUAL_MODELS)[number];

/** The slice keeps no data. */
export type UserManualsState = Record<string, never>;

const initialUserManualsState: UserManualsState = {};

let app: AppServices;

export function initUserManuals(services: AppServices): Reducer<UserManualsState> {
  app = services;
  return (state = initialUserManualsState) => state;
}

export const goToViewDeviceManualPage =
  (deviceModel: ManualModel): Thunk<void> =>
  (dispatch) => {
    dispatch({ type: actions.INITIALIZE, deviceModel });
    nextTurn(() => app.navigation.navigate(`${deviceModel}ManualForm`));
  };
