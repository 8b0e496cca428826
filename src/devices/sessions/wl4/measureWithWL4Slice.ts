/*
 * Weighs the patient on a WL4 or WL6 and afterwards fetches what the scale has in its memory.
 * Control follows the scale's notices: `onWeighingNotice` hears them up to the result,
 * `onMemoryNotice` from then on, and the request for the memory in `onResult` links the two. A WL4
 * sends its records in portions that gather in the store, while a WL6 sends a list that is deleted
 * from the scale once stored. Both models share one session, one state and the action prefix of
 * the WL4.
 */
import { trackWithProperties } from '#/analytics/client';
import { EVENT_DEVICE_BATTERY_LEVEL } from '#/analytics/events';
import { DeviceSdkBridge } from '#/devices/sdk/DeviceSdkBridge';
import type { DeviceNotice } from '#/devices/sdk/listenToDevice';
import { isAndroid } from '#/platform/os';
import { whenStored } from '#/store/persistence';
import type { AppServices } from '#/store/services';
import type { Reducer } from '#/store/store';
import { noDeviceAlertOf } from '../noDeviceAlert';
import { createSession } from '../session';
import { actions, type MeasureWithWL4State, measureWithWL4Reducer, memoryId, type ScaleMemoryItem } from './wl4State';

export type { MeasureWithWL4State } from './wl4State';

const { OrlixDeviceManagerModule: manager, WL4Module, WL6Module, HSProfileModule: HS } = DeviceSdkBridge;

/** The scales want to know who stands on them, for values that the app doesn't use. */
const WL4_USER = 123;
const WL6_USER = 'Orlix00987654321';

/** A WL6's records, from their arrival until the session stops. */
let handedOver: ScaleMemoryItem[] | null = null;

/**
 * The WL6 comes first because it is preferred when the patient has both scales.
 */
const session = createSession({
  name: 'WL4',
  group: 'HS',
  models: ['WL6', 'WL4'],
  connectionAdvice: 'Please make sure the device is waked up and try again',
  // A WL4 gets its unit together with the start of the weighing. A WL6 is asked for its device
  // info first, and the answer leads on to the unit and then to the weighing.
  onConnected() {
    if (isWL6()) WL6Module.getDeviceInfo(session.mac());
    else WL4Module.measureOnline(session.mac(), unitCode(), WL4_USER);
  },
  onNotice: logged(onWeighingNotice),
  onNoticeAfterResult: logged(onMemoryNotice),
  // Clearing `handedOver` tells a `takeWL6Memory` that still waits for the storage that its
  // session is over. Without an address no scale was found, and there is nothing to disconnect.
  onStop() {
    handedOver = null;
    if (session.mac()) manager.disconnectDevice(session.mac(), session.model());
  },
});

export const initMeasureWithWL4 = (app: AppServices): Reducer<MeasureWithWL4State> =>
  session.init(app, measureWithWL4Reducer);

const isWL6 = (): boolean => session.model() === 'WL6';

/** For the scale's own display. What it tells the app is always in kg. */
const unitCode = (): number => (session.app().store.getState().unitSelection.weight?.toLowerCase() === 'kg' ? 1 : 2);

/**
 * A function declaration, like the two listeners, because `createSession` above needs them while
 * the module is still loading.
 */
function logged(listener: (notice: DeviceNotice) => unknown) {
  return (notice: DeviceNotice) => {
    console.log('[onEventNotify]', JSON.stringify(notice));
    listener(notice);
  };
}

function onResult(weight: number | string) {
  // An empty result (0, a missing value or text that is no number) is passed over and the weighing
  // goes on. A text such as '77.6' counts and is reported as it came.
  if (!(Number(weight) > 0)) return;
  session.reportResult({
    type: actions.MEASUREMENT_RESULT,
    value: { weight },
    unit: 'kg',
    deviceModel: session.model(),
  });
  // Asked for after the report, so that the answers reach `onMemoryNotice`; `onWeighingNotice` has
  // no case for them.
  if (isWL6()) WL6Module.getAnonymousMemoryData(session.mac());
  else WL4Module.getOfflineData(session.mac());
}

/** A WL6 starts in three steps, each on its answer to the one before. */
function onWeighingNotice(notice: DeviceNotice): unknown {
  switch (notice.action) {
    case 'action_get_device_info':
      if (isWL6()) WL6Module.setUnit(session.mac(), unitCode());
      return trackWithProperties(EVENT_DEVICE_BATTERY_LEVEL, { WL6Info: notice, deviceModel: session.model() });
    case 'action_set_unit':
      return WL6Module.measure(session.mac(), 0, WL6_USER, Date.now(), 85, 18, 180, 1, 0, 0);
    case HS.ACTION_LIVEDATA_HS:
    case 'action_online_real_time_weight':
    case 'action_online_real_time_data': {
      const liveDataValue = Number.parseFloat(String(notice[HS.LIVEDATA_HS] ?? notice.weight));
      return session.dispatch({ type: actions.DEVICE_LIVE_DATA, liveDataValue });
    }
    case HS.ACTION_ONLINE_RESULT_HS:
    case 'action_online_result':
      return onResult((notice[HS.WEIGHT_HS] ?? notice.weight) as number | string);
  }
}

/**
 * Anything but a list counts as an empty one, so a notice without records is treated like an empty
 * memory.
 */
const listIn = <T>(value: unknown): T[] => (Array.isArray(value) ? value : []);

const handOver = (data: ScaleMemoryItem[]) =>
  session.dispatch({ type: actions.OFFLINE_MEASUREMENT_RESULT, data, vitalGroupName: 'HS' });

interface WL6Entry {
  dataID?: string;
  /** On Android in seconds, as a text. */
  measure_time: number | string;
  weight: number | string;
}

/** The scale has the only copy of its records until the phone's storage has them too. */
async function takeWL6Memory(entries: WL6Entry[]) {
  // The same records may be told again while the first telling waits for the storage; they must
  // not be handed over twice.
  if (handedOver) return;
  if (entries.length === 0) return session.finish();
  const mac = session.mac();
  const records = entries.map(({ dataID, measure_time, weight: value }) => {
    // On Android '86400' becomes 86,400,000 ms; elsewhere the time is taken as it is.
    const date = isAndroid() ? Number.parseFloat(String(measure_time)) * 1000 : measure_time;
    return { dataID: dataID ?? memoryId({ mac, date, value }), date, value, model: session.model(), mac };
  });
  handedOver = records;
  handOver(records);
  const isStored = await session.app().store.dispatch(whenStored());
  // The wait may outlast the session. If it has stopped, or another has taken records since, the
  // list is no longer this one, and neither a deletion nor an end may hit the newer session.
  if (handedOver !== records) return;
  // When storing has failed the records stay on the scale for another time. Otherwise the session
  // stays open until the scale confirms the deletion.
  if (isStored === false) session.finish();
  else WL6Module.deleteAnonymousMemoryData(session.mac());
}

function onMemoryNotice(notice: DeviceNotice): unknown {
  switch (notice.action) {
    case HS.ACTION_HISTORICAL_DATA_HS:
    case 'historicaldata_hs': {
      const data = listIn<ScaleMemoryItem>(notice[HS.HISTORDATA__HS] ?? notice.historyData);
      return session.dispatch({ type: actions.DEVICE_OFFLINE_DATA, data });
    }
    case HS.ACTION_HISTORICAL_DATA_COMPLETE_HS:
    case HS.ACTION_NO_HISTORICALDATA:
    case 'finishTranslate':
    case 'noHistoryData': {
      // The portions gathered by `DEVICE_OFFLINE_DATA` are handed over before the session
      // finishes, because its end resets the state that holds them.
      const { offlineDataArray } = session.app().store.getState().measureWithWL4;
      if (offlineDataArray.length > 0) handOver(offlineDataArray);
      return session.finish();
    }
    case 'action_anonymous_data':
    case 'action_history_data':
      return takeWL6Memory(listIn(notice.history_data));
    case 'action_delete_history_data':
    case 'action_delete_anonymous_history_data':
    case 'action_delete_anonymous_data':
      return session.finish();
  }
}

export const { prepareForMeasurement, endMeasurement, cancelConnectingProcess, dismissErrorMessage } =
  session.operations;
export const { dismissNoDeviceAlert, goToSettings } = noDeviceAlertOf(session, 'HS');
