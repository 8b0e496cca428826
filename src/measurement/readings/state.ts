import type { ScaleMemoryItem } from '#/devices/sessions/wl4/wl4State';
import type { AppServices } from '#/store/services';
import { createActions } from '#/store/store';
import type {
  BgVital,
  MeasurementMeta,
  MeasurementRecord,
  MissedMeasurement,
  PeriodOfTheDay,
  ReadingGroupName,
  VitalGroup,
  VitalGroupName,
} from '#/vitals/measurementRecord';
import type { SharedRange } from '#/vitals/sharedRange';
import type { TimePeriod } from '#/vitals/timePeriod';

export const actions = createActions(
  [
    'PROMISE_LOAD_MEASUREMENTS',
    'RESOLVE_LOAD_MEASUREMENTS',
    'REJECT_LOAD_MEASUREMENTS',
    'RESOLVE_LOAD_CGM_MEASUREMENTS',
    'PROMISE_LOAD_MORE',
    'RESOLVE_LOAD_MORE',
    'REJECT_LOAD_MORE',
    'UPDATE_SUPPORTED_VITAL_GROUP',
    'ADD_OFFLINE_MEASUREMENT',
    'PROMISE_SUBMIT_MEASUREMENT',
    'RESOLVE_SUBMIT_MEASUREMENT',
    'REJECT_SUBMIT_MEASUREMENT',
    'STORED_AFTER_SIGN_OUT',
    'FILE_MEASUREMENT',
    'FOUND_MOVED_READING',
    'ADD_OFFLINE_NOTE',
    'ADD_OFFLINE_MEAL_TYPE',
    'ADD_OFFLINE_MEASURED_AT',
    'ADD_OFFLINE_MOODS',
    'ADD_OFFLINE_BP_MEDICATION',
    'PROMISE_SUBMIT_NOTE',
    'RESOLVE_SUBMIT_NOTE',
    'REJECT_SUBMIT_NOTE',
    'PROMISE_SUBMIT_MEAL_TYPE',
    'RESOLVE_SUBMIT_MEAL_TYPE',
    'REJECT_SUBMIT_MEAL_TYPE',
    'PROMISE_SUBMIT_MEASURED_AT',
    'RESOLVE_SUBMIT_MEASURED_AT',
    'REJECT_SUBMIT_MEASURED_AT',
    'PROMISE_SUBMIT_MOODS',
    'RESOLVE_SUBMIT_MOODS',
    'REJECT_SUBMIT_MOODS',
    'PROMISE_SUBMIT_BP_MEDICATION',
    'RESOLVE_SUBMIT_BP_MEDICATION',
    'REJECT_SUBMIT_BP_MEDICATION',
    'SKIP_OFFLINE_MEASUREMENTS',
    'SELECT_SPECIFIC_MEASUREMENT',
    'SELECT_ALL_MEASUREMENTS',
    'TOGGLE_SKIPPED_DATA',
    'UPLOAD_ALL_EXCEPT_DESELECTED',
    'SHARE_SPECIFIC_DATA',
    'VIEW_EXISTING_SHARE_DATA',
    'EXIT_VIEW_SHARE_DATA',
    'SELECT_VIEW_TYPE',
    'SELECT_TIME_PERIOD',
    'LOGBOOK_BOX_CLICKED',
    'CLOSE_LOGBOOK_MEASUREMENTS_MODAL',
    'EXIT',
    'PROMISE_SHARE_MEASUREMENT',
    'RESOLVE_SHARE_MEASUREMENT',
    'REJECT_SHARE_MEASUREMENT',
    'CLEAR_ERROR_MESSAGE',
    'INITIALIZE',
    'RESET',
  ],
  'MEASUREMENTS',
);

/** Readings and missed entries on a page of the back end's lists. */
export const PAGE_SIZE = 50;

interface PageInfo {
  /** The GraphQL back end alone counts the pages. */
  lastPage?: number;
  /** Readings and missed entries that the back end holds. */
  total?: number;
}

export interface VitalGroupState {
  /** Milliseconds; of the last first page. */
  lastLoadTime: number | null;
  loading: boolean;
  loadError: unknown;
  /** From the back end, in its order; what this phone uploaded since stands in front. */
  measurements: MeasurementRecord[];
  /** Waiting for their upload, the next one first. */
  offlineMeasurements: MeasurementRecord[];
  loadingMore: boolean;
  loadMoreError: unknown;
  pageInfo: PageInfo;
  /** How many entries of the back end's list, counted from its top, the lists here account for. */
  coveredEntries: number;
  /** A further page came back empty, whatever the counts say. */
  reachedEnd: boolean;
  /** The back end's entries when this phone last made sure of the latest readings; null before it has. */
  checkedTotal: number | null;
  missedMeasurements: MissedMeasurement[];
  /** Read out of a device's memory, waiting for the patient's choice. */
  offlineMeasurementsFromDevice: MeasurementRecord[];
}

/** What the edits of each queue change. */
export interface EditedValues {
  NOTE: { note: string | null | undefined };
  MEAL_TYPE: {
    beforeMeal?: boolean;
    mealType?: MeasurementMeta['mealType'];
    periodOfTheDay?: PeriodOfTheDay;
    bgVital?: BgVital;
  };
  MEASURED_AT: { measuredAt: number };
  MOODS: Pick<MeasurementRecord, 'hadMedicine' | 'hadActivity' | 'hadInsulin' | 'moodTags'>;
  BP_MEDICATION: Pick<MeasurementRecord, 'hadMedicine'>;
}

export type EditName = keyof EditedValues;

/** A change of a reading that the back end holds already. */
export type OfflineEditRequest<N extends EditName = EditName> = {
  /** The reading's, one entry for each. Absent while the reading itself is still on its way to the back end. */
  id?: string;
  resultId?: string;
  tempId?: string;
  vitalGroupName: ReadingGroupName;
  /** The reading as the back end has it, by which another one can find it. */
  original?: Pick<MeasurementRecord, 'measuredAt' | 'vitals'>;
  /** Failed uploads, and the last one's failure. */
  attempts?: number;
  error?: unknown;
} & EditedValues[N];

export interface EditQueues {
  offlineNoteRequests: OfflineEditRequest<'NOTE'>[];
  offlineMealTypeRequests: OfflineEditRequest<'MEAL_TYPE'>[];
  offlineMeasuredAtRequests: OfflineEditRequest<'MEASURED_AT'>[];
  offlineMoodsRequests: OfflineEditRequest<'MOODS'>[];
  offlineBpMedicineRequests: OfflineEditRequest<'BP_MEDICATION'>[];
}

/** A patient's readings and edits, in place or filed away while somebody else uses the phone. */
export type FiledMeasurements = EditQueues &
  Record<
    ReadingGroupName,
    Pick<
      VitalGroupState,
      'offlineMeasurements' | 'offlineMeasurementsFromDevice' | 'measurements' | 'pageInfo' | 'coveredEntries'
    >
  >;

export interface UserMeasurementSnapshot {
  userId: string | null;
  username: string | null;
  /** Null once the patient has it back. */
  measurements: FiledMeasurements | null;
}

export type ListView = 'LOGBOOK' | 'LIST';

export interface MeasurementsState extends EditQueues, Record<VitalGroupName, VitalGroupState> {
  /** One entry for each patient who has signed out on this phone, behind one that stands for nobody. */
  users: UserMeasurementSnapshot[];
  /** Whose the readings outside `users` are. */
  owner: { id?: string; username?: string } | null;
  /** In the order in which the app offers them. */
  supportedVitalGroups: VitalGroup[];
  submitting: boolean;
  submittingTempId: string | null;
  submittingNote: boolean;
  submittingNoteId: string | null;
  submittingMealType: boolean;
  submittingMealTypeId: string | null;
  submittingMeasuredAt: boolean;
  submittingMeasuredAtId: string | null;
  submittingMoods: boolean;
  submittingMoodsId: string | null;
  submittingBpMedicine: boolean;
  submittingBpMedicineId: string | null;
  viewType: ListView;
  timePeriod: TimePeriod;
  /** The readings of one logbook cell are shown. */
  modalVisible: boolean;
  logbookBoxMeasurements: MeasurementRecord[];
  /** A range shared in the chat is shown. */
  viewShareData: boolean;
  showSkippedData: boolean;
  /** A workbook of readings is being made or shared. */
  sharing: boolean;
  errorMessage: { title: string; description: string } | null;
  shareSuccess?: boolean;
}

interface LoadedPage {
  vitalGroupName: VitalGroupName;
  measurements: MeasurementRecord[];
  missedMeasurements: MissedMeasurement[];
  pageInfo: PageInfo;
}

interface LoadedFirstPage extends LoadedPage {
  /** The latest days, where later arrivals may have pushed some of them off the page. */
  latest?: Pick<LoadedPage, 'measurements' | 'missedMeasurements'>;
  /** Readings that this phone uploaded while it waited for the page, which may not hold them yet. */
  uploadedMeanwhile?: MeasurementRecord[];
}

interface Upload {
  vitalGroupName: ReadingGroupName;
  tempId: string;
}

/** The edited reading, whole or its ids only, with the new values over it. Without a group, the edit's usual one. */
type Edit<N extends EditName> = Partial<MeasurementRecord> & { vitalGroupName?: VitalGroupName } & EditedValues[N];

type EditUploadActions = {
  [N in EditName as `MEASUREMENTS::PROMISE_SUBMIT_${N}`]: { reqId: string };
} & { [N in EditName as `MEASUREMENTS::RESOLVE_SUBMIT_${N}`]: { reqId: string; sent: OfflineEditRequest } } & {
  [N in EditName as `MEASUREMENTS::REJECT_SUBMIT_${N}`]: { reqId: string; error: unknown };
};

declare module '#/store/store' {
  interface ActionFields extends EditUploadActions {
    'MEASUREMENTS::PROMISE_LOAD_MEASUREMENTS': { vitalGroupName: VitalGroupName };
    'MEASUREMENTS::RESOLVE_LOAD_MEASUREMENTS': LoadedFirstPage;
    'MEASUREMENTS::REJECT_LOAD_MEASUREMENTS': { vitalGroupName: VitalGroupName; error: unknown };
    'MEASUREMENTS::RESOLVE_LOAD_CGM_MEASUREMENTS': { vitalGroupName: 'CGM'; measurements: MeasurementRecord[] };
    'MEASUREMENTS::PROMISE_LOAD_MORE': { vitalGroupName: VitalGroupName };
    'MEASUREMENTS::RESOLVE_LOAD_MORE': LoadedPage & { page: number };
    'MEASUREMENTS::REJECT_LOAD_MORE': { vitalGroupName: VitalGroupName; error: unknown };
    /** `supportedVitalGroups` has been made anew. */
    'MEASUREMENTS::UPDATE_SUPPORTED_VITAL_GROUP': {};

    /** A new reading: it waits in its group's upload buffer and is sent as soon as it can be. */
    'MEASUREMENTS::ADD_OFFLINE_MEASUREMENT': { measurement: MeasurementRecord };
    'MEASUREMENTS::PROMISE_SUBMIT_MEASUREMENT': Upload;
    'MEASUREMENTS::RESOLVE_SUBMIT_MEASUREMENT': Upload & {
      id?: string;
      resultId?: string;
      /** The back end had it already. */
      wasThere?: boolean;
      /** As it was sent. */
      measurement: MeasurementRecord;
    };
    'MEASUREMENTS::REJECT_SUBMIT_MEASUREMENT': Upload & { error: unknown };
    /** The back end took a reading whose patient had signed out meanwhile. */
    'MEASUREMENTS::STORED_AFTER_SIGN_OUT': Upload & { patientId?: string; id?: string; resultId?: string };
    /** A reading of a patient whose data isn't in place: it waits for their next sign-in. */
    'MEASUREMENTS::FILE_MEASUREMENT': { patientId: string; measurement: MeasurementRecord };

    /** An edited reading of the GraphQL back end has these ids in the other one. */
    'MEASUREMENTS::FOUND_MOVED_READING': {
      vitalGroupName: ReadingGroupName;
      movedId: string;
      id?: string;
      resultId?: string;
    };

    'MEASUREMENTS::ADD_OFFLINE_NOTE': Edit<'NOTE'>;
    /** `vitalValue` is the blood sugar, which moves to the vital of the new period. */
    'MEASUREMENTS::ADD_OFFLINE_MEAL_TYPE': Edit<'MEAL_TYPE'> & { vitalValue?: number };
    'MEASUREMENTS::ADD_OFFLINE_MEASURED_AT': Edit<'MEASURED_AT'>;
    'MEASUREMENTS::ADD_OFFLINE_MOODS': Edit<'MOODS'>;
    'MEASUREMENTS::ADD_OFFLINE_BP_MEDICATION': Edit<'BP_MEDICATION'>;

    'MEASUREMENTS::SKIP_OFFLINE_MEASUREMENTS': { vitalGroupName: VitalGroupName };
    'MEASUREMENTS::SELECT_SPECIFIC_MEASUREMENT': { vitalGroupName: VitalGroupName; tempId: string; checked: boolean };
    'MEASUREMENTS::SELECT_ALL_MEASUREMENTS': { vitalGroupName: VitalGroupName };
    'MEASUREMENTS::TOGGLE_SKIPPED_DATA': { showSkippedData: boolean };
    /** `ids` are the `tempId`s of the readings that are dropped. */
    'MEASUREMENTS::UPLOAD_ALL_EXCEPT_DESELECTED': { vitalGroupName: VitalGroupName; ids: string[] };
    'MEASUREMENTS::SHARE_SPECIFIC_DATA': { measurement: Partial<MeasurementRecord> };
    'MEASUREMENTS::VIEW_EXISTING_SHARE_DATA': { data: SharedRange };
    'MEASUREMENTS::EXIT_VIEW_SHARE_DATA': {};

    'MEASUREMENTS::SELECT_VIEW_TYPE': { viewType: ListView };
    'MEASUREMENTS::SELECT_TIME_PERIOD': { timePeriod: TimePeriod };
    'MEASUREMENTS::LOGBOOK_BOX_CLICKED': { measurements: MeasurementRecord[] };
    'MEASUREMENTS::CLOSE_LOGBOOK_MEASUREMENTS_MODAL': {};
    'MEASUREMENTS::EXIT': {};
    'MEASUREMENTS::PROMISE_SHARE_MEASUREMENT': {};
    'MEASUREMENTS::RESOLVE_SHARE_MEASUREMENT': {};
    'MEASUREMENTS::REJECT_SHARE_MEASUREMENT': { errorMessage: { title: string; description: string } };
    'MEASUREMENTS::CLEAR_ERROR_MESSAGE': {};
    'MEASUREMENTS::RESET': {};

    'MEASURE_WITH_WL4::OFFLINE_MEASUREMENT_RESULT': {
      vitalGroupName: VitalGroupName;
      data: ScaleMemoryItem[] | null | undefined;
    };
    'MEASURE_WITH_BP7250::OFFLINE_MEASUREMENT_RESULT': {
      vitalGroupName: VitalGroupName;
      /** What the monitor's module reports at the end of a session. */
      data: Record<string, unknown>;
      model: string;
      bluetoothMac?: string | null;
    };
  }
}

const EMPTY_GROUP: VitalGroupState = {
  lastLoadTime: null,
  loading: false,
  loadError: null,
  measurements: [],
  offlineMeasurements: [],
  loadingMore: false,
  loadMoreError: null,
  pageInfo: { lastPage: 0, total: 0 },
  coveredEntries: 0,
  reachedEnd: false,
  checkedTotal: null,
  missedMeasurements: [],
  offlineMeasurementsFromDevice: [],
};

export const initialState: MeasurementsState = {
  users: [{ username: null, measurements: null, userId: null }],
  owner: null,
  supportedVitalGroups: [],
  BP: EMPTY_GROUP,
  BG: EMPTY_GROUP,
  HS: EMPTY_GROUP,
  PO: EMPTY_GROUP,
  TM: EMPTY_GROUP,
  AM: EMPTY_GROUP,
  CGM: EMPTY_GROUP,
  submitting: false,
  submittingTempId: null,
  offlineNoteRequests: [],
  submittingNote: false,
  submittingNoteId: null,
  offlineMealTypeRequests: [],
  submittingMealType: false,
  submittingMealTypeId: null,
  offlineMeasuredAtRequests: [],
  submittingMeasuredAt: false,
  submittingMeasuredAtId: null,
  offlineMoodsRequests: [],
  submittingMoods: false,
  submittingMoodsId: null,
  offlineBpMedicineRequests: [],
  submittingBpMedicine: false,
  submittingBpMedicineId: null,
  viewType: 'LOGBOOK',
  timePeriod: 'TWO_WEEK',
  modalVisible: false,
  logbookBoxMeasurements: [],
  viewShareData: false,
  showSkippedData: false,
  sharing: false,
  errorMessage: null,
};

/** The app context, for everything that works on this slice. */
export let app: AppServices;

export const keepServices = (services: AppServices) => {
  app = services;
};

/** The back end's calls for readings. */
export function uploads() {
  if (!app.api) throw new Error('The API object is missing');
  return app.api.measurement;
}

interface Stored {
  id?: string;
  resultId?: string;
}

/** What a list's entry is known by. An `id` may name the measure inside the result. */
export const keyOfStored = ({ id, resultId }: Stored) => resultId || id;

export const isSameStored = (a: Stored, b: Stored) =>
  a.resultId && b.resultId ? a.resultId === b.resultId : a.id !== undefined && a.id === b.id;

/** A group's counts after uploads, which lengthen the back end's list as they do the one here. */
export const countingUploads = (
  { pageInfo, coveredEntries }: Pick<VitalGroupState, 'pageInfo' | 'coveredEntries'>,
  count: number,
) => ({
  pageInfo: pageInfo.total && count ? { ...pageInfo, total: pageInfo.total + count } : pageInfo,
  coveredEntries: coveredEntries + count,
});

/** The state with some fields of one group changed. */
export const withGroup = (
  state: MeasurementsState,
  name: VitalGroupName,
  change: Partial<VitalGroupState>,
): MeasurementsState => ({ ...state, [name]: { ...state[name], ...change } });
