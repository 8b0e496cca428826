import { createActions } from '#/store/store';
import { NO_SESSION, type SessionState, sessionReducer } from '../sessionState';

export const actions = createActions(
  ['DEVICE_LIVE_DATA', 'DEVICE_OFFLINE_DATA', 'MEASUREMENT_RESULT', 'OFFLINE_MEASUREMENT_RESULT'],
  'MEASURE_WITH_WL4',
);

/** What a scale kept in its memory. */
export interface ScaleMemoryItem {
  dataID?: string;
  date?: number | string;
  measurement_date_hs?: number | string;
  /** Kilograms. */
  value: number | string;
  model: string;
  mac?: string;
  [field: string]: unknown;
}

/** For a record that the scale gives no id, the same at every telling. */
export const memoryId = ({ mac, date, value }: Pick<ScaleMemoryItem, 'mac' | 'date' | 'value'>) =>
  `temp-${mac} ${date} ${value}`;

declare module '#/store/store' {
  interface ActionFields {
    'MEASURE_WITH_WL4::DEVICE_LIVE_DATA': { liveDataValue: number };
    'MEASURE_WITH_WL4::DEVICE_OFFLINE_DATA': { data: ScaleMemoryItem[] };
    'MEASURE_WITH_WL4::MEASUREMENT_RESULT': { value: { weight: number | string }; unit: 'kg'; deviceModel: string };
  }
}

/** Of both scales. */
export interface MeasureWithWL4State extends SessionState {
  /** Somebody stands on the scale. */
  measuring: boolean;
  /** In kg. */
  liveDataValue: number;
  /** The records of a WL4's memory that have come so far. */
  offlineDataArray: ScaleMemoryItem[];
}

const AT_REST = { measuring: false, liveDataValue: 0 };

const initialState: MeasureWithWL4State = { ...NO_SESSION, ...AT_REST, offlineDataArray: [] };

export const measureWithWL4Reducer = sessionReducer('WL4', initialState, (state, action) => {
  switch (action.type) {
    case actions.DEVICE_LIVE_DATA: {
      const { liveDataValue } = action;
      const measuring = state.measuring || liveDataValue > 0;
      return { ...state, connecting: false, connected: true, measuring, liveDataValue };
    }
    case actions.MEASUREMENT_RESULT:
      return { ...state, measuring: false };
    case actions.DEVICE_OFFLINE_DATA:
      return { ...state, offlineDataArray: [...state.offlineDataArray, ...action.data] };
    case 'MEASURE_WITH_WL4::CONNECTION_FAILED':
      return { ...state, connecting: true };
    case 'MEASURE_WITH_WL4::DISCONNECTED':
    case 'MEASURE_WITH_WL4::DISMISS_ERROR_MESSAGE':
      return { ...state, ...AT_REST };
    default:
      return state;
  }
});
