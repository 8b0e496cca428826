import { track } from '#/analytics/client';
import {
  CLICK_C_ON_UNIT_SELECTION_PAGE,
  CLICK_F_ON_UNIT_SELECTION_PAGE,
  CLICK_KG_ON_UNIT_SELECTION_PAGE,
  CLICK_LBS_ON_UNIT_SELECTION_PAGE,
  CLICK_MG_DL_ON_UNIT_SELECTION_PAGE,
  CLICK_MMOL_L_ON_UNIT_SELECTION_PAGE,
} from '#/analytics/events';
import type { AppServices } from '#/store/services';
import { createActions, type Reducer } from '#/store/store';
import { SERVER_UNITS, type UnitVital, type VitalUnits } from '#/vitals/vitalUnits';

const actions = createActions(['SET_PREFERRED_UNIT'], 'UNIT_SELECTION');

declare module '#/store/store' {
  interface ActionFields {
    'UNIT_SELECTION::SET_PREFERRED_UNIT': { vital: UnitVital; unit: string };
  }
}

/** The patient's units, and beside them those of the back end. */
export type UnitSelectionState = VitalUnits & { serverUnits: VitalUnits };

export const SUPPORTED_UNITS: Record<UnitVital, string[]> = {
  systolic: ['mmHg'],
  diastolic: ['mmHg'],
  heart_rate: ['bpm'],
  glucose_before_meal: ['mg/dL', 'mmol/L'],
  glucose_after_meal: ['mg/dL', 'mmol/L'],
  blood_glucose: ['mg/dL', 'mmol/L'],
  weight: ['kg', 'lbs'],
  oxygen_saturation: ['%'],
  perfusion_index: ['%'],
  temperature: ['C', 'F'],
};

const GLUCOSE_UNITS = { glucose_before_meal: 'mg/dL', glucose_after_meal: 'mg/dL', blood_glucose: 'mg/dL' };

const initialState: UnitSelectionState = {
  ...SERVER_UNITS,
  temperature: 'F',
  weight: 'lbs',
  serverUnits: SERVER_UNITS,
};

export function initUnitSelection(_app: AppServices): Reducer<UnitSelectionState> {
  return (state = initialState, action) => {
    switch (action.type) {
      case actions.SET_PREFERRED_UNIT:
        return { ...state, [action.vital]: action.unit };
      case 'persist/REHYDRATE':
        // A choice for blood sugar doesn't outlive the run.
        return { ...initialState, ...action.payload.unitSelection, ...GLUCOSE_UNITS, serverUnits: SERVER_UNITS };
      case 'APP::LOGOUT_RESET':
        return initialState;
      default:
        return state;
    }
  };
}

const UNIT_EVENTS: Record<string, string> = {
  'mg/dL': CLICK_MG_DL_ON_UNIT_SELECTION_PAGE,
  'mmol/L': CLICK_MMOL_L_ON_UNIT_SELECTION_PAGE,
  kg: CLICK_KG_ON_UNIT_SELECTION_PAGE,
  lbs: CLICK_LBS_ON_UNIT_SELECTION_PAGE,
  C: CLICK_C_ON_UNIT_SELECTION_PAGE,
  F: CLICK_F_ON_UNIT_SELECTION_PAGE,
};

export function setPreferredUnit(vital: UnitVital, unit: string) {
  if (Object.hasOwn(UNIT_EVENTS, unit)) track(UNIT_EVENTS[unit]);
  return { type: actions.SET_PREFERRED_UNIT, vital, unit };
}
