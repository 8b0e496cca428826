import { trackWithProperties } from '#/analytics/client';
import {
  EVENT_BP_OFFLINE_DATA_UPLOAD,
  EVENT_HS_OFFLINE_DATA_UPLOAD,
  PROPERTIES_DURATION,
  PROPERTIES_MEASURED_AT,
  PROPERTIES_NOW,
  PROPERTIES_OFFLINE_DATA_SIZE,
} from '#/analytics/events';
import { OmronBridge } from '#/devices/omronBridge';
import { memoryId, type ScaleMemoryItem } from '#/devices/sessions/wl4/wl4State';
import { dayjs } from '#/i18n/dates';
import { nextTurn } from '#/lib/nextTurn';
import { navigate } from '#/navigation/navService';
import type { Action, AppState } from '#/store/store';
import type { MeasurementRecord, VitalGroupName } from '#/vitals/measurementRecord';
import { SCALE_MARGIN } from '#/vitals/units';
import { VITAL_GROUP_BP, VITAL_GROUP_HS } from '#/vitals/vitalGroups';
import type { UnitSelectionState } from '../unitSelectionSlice';
import { convertVitals, type GroupProps, remembered } from './selectors';
import { actions, app, type MeasurementsState, type VitalGroupState, withGroup } from './state';
import { uploadNextBufferedMeasurement } from './uploadBuffer';

type MemoryTime = number | string | undefined;

function reportTransfer(event: string, date: MemoryTime, size: number) {
  trackWithProperties(event, {
    [PROPERTIES_MEASURED_AT]: date,
    [PROPERTIES_NOW]: dayjs().format('YYYY-MM-DD HH:mm:ss'),
    [PROPERTIES_DURATION]: dayjs().diff(dayjs(date), 'second', true),
    [PROPERTIES_OFFLINE_DATA_SIZE]: size,
  });
}

/** Two readings may have one time stamp, as when a monitor tells only minutes: a repeat has the same values, too. */
const markOf = ({ tempId = '', device, vitals, vitalGroup }: MeasurementRecord) =>
  vitalGroup.name === 'BP' ? [tempId.split('|')[0], device?.bluetoothMac, ...Object.values(vitals)].join('|') : tempId;

/** A device may hand out again what it has handed out before. */
function notHeldYet({ offlineMeasurements, measurements }: VitalGroupState, records: MeasurementRecord[]) {
  const held = [...offlineMeasurements, ...measurements].filter(({ tempId }) => tempId);
  const marks = new Set(held.map(markOf));
  const taken = new Set(held.map(({ tempId }) => tempId));
  return records.flatMap((record) => {
    const mark = markOf(record);
    if (marks.has(mark) || !Number.isFinite(record.measuredAt)) return [];
    const tempId = taken.has(record.tempId) ? mark : record.tempId;
    marks.add(mark);
    taken.add(tempId);
    return { ...record, tempId };
  });
}

const timeIn = ({ date, measurement_date_hs }: ScaleMemoryItem) => date ?? measurement_date_hs;

function weightRecord(item: ScaleMemoryItem): MeasurementRecord {
  const { dataID, date, value, type, mac, ...others } = item;
  return {
    ...others,
    tempId: String(dataID ?? memoryId({ mac, date: timeIn(item), value })),
    meta: { note: '', weight_change: 0, manualInput: false },
    vitalGroup: VITAL_GROUP_HS,
    vitals: { weight: Number.parseFloat(String(value)) + SCALE_MARGIN },
    measuredAt: dayjs(timeIn(item)).valueOf(),
    device: { model: item.model, bluetoothMac: mac },
    skipped: 0,
    checked: true,
  };
}

/** Weights wait for the patient's choice: others may have stood on the scale. */
function takeWeights(state: MeasurementsState, items: ScaleMemoryItem[]) {
  reportTransfer(EVENT_HS_OFFLINE_DATA_UPLOAD, timeIn(items[0]), items.length);
  const weights = items.map(weightRecord).filter(({ vitals }) => Number.isFinite(vitals.weight));
  const { offlineMeasurementsFromDevice } = state.HS;
  return withGroup(state, 'HS', {
    offlineMeasurementsFromDevice: [...offlineMeasurementsFromDevice, ...notHeldYet(state.HS, weights)],
  });
}

const IRREGULAR_HEARTBEAT = 4;

type MonitorAction = Extract<Action, { type: 'MEASURE_WITH_BP7250::OFFLINE_MEASUREMENT_RESULT' }>;
type MonitorReading = Record<string, number | string | undefined>;

function pressureRecord(reading: MonitorReading, { model, bluetoothMac }: MonitorAction): MeasurementRecord {
  const time = reading[OmronBridge.DATA_TIME_STAMP];
  return {
    tempId: String(time),
    vitalGroup: VITAL_GROUP_BP,
    vitals: {
      systolic: Number(reading[OmronBridge.DATA_SYSTOLIC]),
      diastolic: Number(reading[OmronBridge.DATA_DIASTOLIC]),
      heart_rate: Number(reading[OmronBridge.DATA_PULSE_RATE]) || 0,
    },
    meta: {
      arrhythmia: Number(reading[OmronBridge.DATA_STATUS]) === IRREGULAR_HEARTBEAT,
      wavelet: [],
      manualInput: false,
    },
    measuredAt: dayjs(time).valueOf(),
    device: { model, bluetoothMac },
  };
}

function takePressures(state: MeasurementsState, action: MonitorAction) {
  const session = action.data?.[OmronBridge.DATA] as Record<string, unknown> | undefined;
  const readings = (session?.[OmronBridge.MEASUREMENT_INFO] ?? []) as MonitorReading[];
  reportTransfer(EVENT_BP_OFFLINE_DATA_UPLOAD, session?.[OmronBridge.FINISH_DATE] as MemoryTime, readings.length);
  const records = readings.map((reading) => pressureRecord(reading, action));
  return intoBuffer(state, 'BP', notHeldYet(state.BP, records), action);
}

/**
 * The oldest first, so that the latest are the last to arrive. Another phone may have sent them before: the back end is
 * asked for each.
 */
function intoBuffer(state: MeasurementsState, group: VitalGroupName, readings: MeasurementRecord[], action: Action) {
  action.asyncDispatch(uploadNextBufferedMeasurement());
  const inOrder = readings.map((reading) => ({ ...reading, tried: true })).sort((a, b) => a.measuredAt - b.measuredAt);
  return withGroup(state, group, { offlineMeasurements: [...inOrder, ...state[group].offlineMeasurements] });
}

/** Moves the chosen readings into the upload buffer; `left` stay for another choice. */
function choose(
  state: MeasurementsState,
  group: VitalGroupName,
  isChosen: (reading: MeasurementRecord) => boolean,
  left: MeasurementRecord[],
  action: Action,
) {
  const chosen = notHeldYet(state[group], state[group].offlineMeasurementsFromDevice.filter(isChosen));
  return withGroup(intoBuffer(state, group, chosen, action), group, { offlineMeasurementsFromDevice: left });
}

/** The share of the slice that readings from devices' memories have. */
export function reduceDeviceMemory(state: MeasurementsState, action: Action): MeasurementsState {
  switch (action.type) {
    case 'MEASURE_WITH_WL4::OFFLINE_MEASUREMENT_RESULT':
      return action.vitalGroupName === 'HS' && action.data?.length ? takeWeights(state, action.data) : state;
    case 'MEASURE_WITH_BP7250::OFFLINE_MEASUREMENT_RESULT':
      return action.vitalGroupName === 'BP' ? takePressures(state, action) : state;

    case actions.SKIP_OFFLINE_MEASUREMENTS:
      return changeAll(state, action.vitalGroupName, (reading) => ({ ...reading, skipped: 1 }));
    case actions.SELECT_SPECIFIC_MEASUREMENT: {
      const { vitalGroupName, tempId, checked } = action;
      return changeAll(state, vitalGroupName, (reading) =>
        reading.tempId === tempId ? { ...reading, checked } : reading,
      );
    }
    case actions.TOGGLE_SKIPPED_DATA:
      return { ...state, showSkippedData: action.showSkippedData };
    case actions.SELECT_ALL_MEASUREMENTS: {
      nextTurn(() => navigate('HsMeasurementList'));
      const { offlineMeasurementsFromDevice } = state[action.vitalGroupName];
      const isChosen = ({ skipped }: MeasurementRecord) => state.showSkippedData || skipped === 0;
      const left = offlineMeasurementsFromDevice.filter((reading) => !isChosen(reading));
      return choose(state, action.vitalGroupName, isChosen, left, action);
    }
    case actions.UPLOAD_ALL_EXCEPT_DESELECTED: {
      const isChosen = ({ tempId = '' }: MeasurementRecord) => !action.ids.includes(tempId);
      return choose(state, action.vitalGroupName, isChosen, [], action);
    }
    default:
      return state;
  }
}

const changeAll = (
  state: MeasurementsState,
  group: VitalGroupName,
  change: (reading: MeasurementRecord) => MeasurementRecord,
) => withGroup(state, group, { offlineMeasurementsFromDevice: state[group].offlineMeasurementsFromDevice.map(change) });

export const skipOfflineMeasurements = (vitalGroupName: VitalGroupName = 'HS') =>
  app.store.dispatch({ type: actions.SKIP_OFFLINE_MEASUREMENTS, vitalGroupName });

export const selectSpecificMeasurement = (vitalGroupName: VitalGroupName = 'HS', tempId = '', checked = true) => ({
  type: actions.SELECT_SPECIFIC_MEASUREMENT,
  vitalGroupName,
  tempId,
  checked,
});

export const selectAllMeasurements = (vitalGroupName: VitalGroupName = 'HS') => ({
  type: actions.SELECT_ALL_MEASUREMENTS,
  vitalGroupName,
});

export const toggleSkippedData = (showSkippedData: boolean) => ({ type: actions.TOGGLE_SKIPPED_DATA, showSkippedData });

/** `ids` are the `tempId`s of the readings that aren't the patient's; they are dropped. */
export const uploadAllExceptDeselected = (vitalGroupName: VitalGroupName = 'HS', ids: string[] = []) => ({
  type: actions.UPLOAD_ALL_EXCEPT_DESELECTED,
  vitalGroupName,
  ids,
});

/** Each reading once, newest first, in the patient's units. */
function listed(fromDevice: MeasurementRecord[], units: UnitSelectionState) {
  const once = new Map(
    fromDevice
      .slice()
      .reverse()
      .map((reading) => [reading.tempId, reading]),
  );
  return [...once.values()]
    .sort((a, b) => b.measuredAt - a.measuredAt)
    .map((reading) => ({ ...reading, vitals: convertVitals(reading.vitals, units) }));
}

export interface DaySection {
  /** The day in the language's short form. */
  title: string;
  data: MeasurementRecord[];
}

function byDay(readings: MeasurementRecord[]): DaySection[] {
  const days = new Map<string, MeasurementRecord[]>();
  for (const reading of readings) {
    const title = dayjs(reading.measuredAt).format('L');
    days.set(title, [...(days.get(title) ?? []), reading]);
  }
  return [...days].map(([title, data]) => ({ title, data }));
}

function bySkipping(readings: MeasurementRecord[]) {
  const fresh = readings.filter(({ skipped }) => skipped === 0);
  const skipped = readings.filter((reading) => reading.skipped === 1);
  return {
    newData: byDay(fresh),
    newDataTotalNumber: fresh.length,
    skippedData: byDay(skipped),
    skippedDataTotalNumber: skipped.length,
  };
}

const makeDeviceMemorySelector = <R>(form: (readings: MeasurementRecord[]) => R) => {
  const select = remembered((fromDevice: MeasurementRecord[], units: UnitSelectionState) =>
    form(listed(fromDevice, units)),
  );
  return ({ measurements, unitSelection }: AppState, { vitalGroupName }: GroupProps) =>
    select(measurements[vitalGroupName].offlineMeasurementsFromDevice, unitSelection);
};

/** For the patient's choice: the waiting readings and the skipped ones, in days. */
export const makeOfflineMeasurementsFromDeviceWithConvertedUnitSelector = () => makeDeviceMemorySelector(bySkipping);

/** All of them in one list. */
export const makeOfflineMeasurementsFromDeviceWithConvertedUnitSelectorRevise = () =>
  makeDeviceMemorySelector((newData) => ({ newData, newDataTotalNumber: newData.length }));
