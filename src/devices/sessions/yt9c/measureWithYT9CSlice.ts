import { DeviceSdkBridge } from '#/devices/sdk/DeviceSdkBridge';
import type { AppServices } from '#/store/services';
import type { Reducer } from '#/store/store';
import { createQuickSession, NO_QUICK_SESSION, type QuickSessionState, reduceQuickSession } from '../quickSession';
import { sessionReducer } from '../sessionState';

declare module '#/store/store' {
  interface ActionFields {
    'MEASURE_WITH_YT9C::MEASUREMENT_RESULT': {
      value: { temperature: number | string };
      unit: string;
      deviceModel: 'YT9C';
    };
  }
}

export type MeasureWithYT9CState = QuickSessionState;

export const initMeasureWithYT9C = (app: AppServices): Reducer<MeasureWithYT9CState> =>
  session.init(
    app,
    sessionReducer('YT9C', NO_QUICK_SESSION, (state, action) => reduceQuickSession('YT9C', state, action)),
  );

const { YT9CModule, YT9CProfileModule } = DeviceSdkBridge;

const session = createQuickSession({
  name: 'YT9C',
  group: 'TM',
  onConnected: (): void => YT9CModule.measure(session.mac()),
  onNotice({ action, result }): void {
    if (action !== YT9CProfileModule.ACTION_MEASUREMENT_RESULT && action !== 'ACTION_GET_MEASURE') return;
    session.reportResult({
      type: 'MEASURE_WITH_YT9C::MEASUREMENT_RESULT',
      value: { temperature: result as number | string },
      unit: 'F',
      deviceModel: 'YT9C',
    });
  },
});

export const {
  prepareForMeasurement,
  endMeasurement,
  cancelConnectingProcess,
  dismissErrorMessage,
  dismissNoDeviceAlert,
  goToSettings,
} = session.operations;
