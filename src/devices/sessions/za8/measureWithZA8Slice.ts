import type { AppServices } from '#/store/services';
import type { Reducer } from '#/store/store';

/** What the tracker sent: its kind and the fields of that kind. */
export interface ZA8Notification {
  action: string;
  [field: string]: unknown;
}

export interface MeasureWithZA8State {
  measurementInSession: boolean;
  deviceDiscovered: boolean;
  connecting: boolean;
  connected: boolean;
  noDevice: boolean;
  errorMessage: { title: string; description: string; connectFailed: boolean } | null;
  /** The latest notification of each kind. */
  basicInfo: Record<string, ZA8Notification>;
}

export const initialMeasureWithZA8State: MeasureWithZA8State = {
  measurementInSession: false,
  deviceDiscovered: false,
  connecting: false,
  connected: false,
  noDevice: false,
  errorMessage: null,
  basicInfo: {},
};

export function initMeasureWithZA8(_app: AppServices): Reducer<MeasureWithZA8State> {
  return (state = initialMeasureWithZA8State) => state;
}
