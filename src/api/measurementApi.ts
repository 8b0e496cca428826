import { dayjs } from '#/i18n/dates';
import type { AppState } from '#/store/store';
import type { MeasurementRecord, ReadingGroupName, StepsRecord } from '#/vitals/measurementRecord';
import { auditInfoOf } from './authApi';
import {
  CREATE_DEVICE_ERROR,
  EDIT_MEAL,
  EDIT_MEDICINE,
  EDIT_MOODS,
  EDIT_NOTES,
  EDIT_STEPS,
  EDIT_TIME,
  isResultGroup,
  RESULT_LISTS,
  type ResultGroup,
  UPLOADS,
} from './measurementDocuments';
import { parseMeasurementResultList, type ResultList } from './parsers/measurementParsers';
import {
  editMeasurementResult,
  resultSearch,
  uploadMeasurement,
  uploadMeasurementForBp,
  utcText,
  type ZonedMeasurement,
} from './parsers/measurementRequests';
import {
  type ServerMeasure,
  type ServerResult,
  type StepsUpload,
  transformIncomingMeasurement,
  transformIncomingMissedMeasurement,
  transformOutgoingMeasurement,
} from './parsers/measurementTransforms';
import { isSameReading } from './parsers/sameReading';
import type { GraphQLClient } from './transport/graphql';
import type { GraphQLDocument } from './transport/graphqlRequest';
import { evenIfLeft } from './transport/openRequests';
import type { StateReader } from './transport/productBackend';

export interface ListOptions {
  count?: number;
  page?: number;
}

/** What the back end calls a stored reading. */
export interface StoredReading {
  id?: string;
  resultId?: string;
}

interface ResultListAnswer {
  resultList?: {
    data?: (ServerResult & { measure?: ServerMeasure | null })[] | null;
    pageInfo?: ResultList['pageInfo'] | null;
  } | null;
}

/** Days without steps have a result of their own that isn't wanted. */
const filtersOf = (state: AppState, type: ResultGroup) => ({
  memberId: state.auth.user.id,
  type,
  ...(type === 'EXERCISE' && { severity: ['NORMAL', 'RISK', 'CRITICAL'] }),
});

function resultListOf({ resultList }: ResultListAnswer): ResultList {
  const results = resultList?.data ?? [];
  return {
    measurements: results.flatMap(({ measure, severity, id, threshold }) => {
      const reading = measure && severity !== 'MISSED' && transformIncomingMeasurement(measure, id, threshold);
      return reading ? [reading] : [];
    }),
    missedMeasurements: results
      .filter(({ severity }) => severity === 'MISSED')
      .map((result) => transformIncomingMissedMeasurement(result)),
    pageInfo: resultList?.pageInfo ?? {},
  };
}

/** Lists and edits know a reading by its result only, whatever else the answer names. */
const storeOnProduct = async (state: AppState, group: string, measurement: ZonedMeasurement) => {
  const upload = group === 'BP' ? uploadMeasurementForBp : uploadMeasurement;
  const { data } = await evenIfLeft(upload(state, measurement, group));
  const id = data?.resultId ?? data?.id;
  return { id, resultId: id };
};

export function initializeMeasurementAPI(client: GraphQLClient, getState: StateReader) {
  const storeOnGraphQL = async (state: AppState, group: string, measurement: ZonedMeasurement) => {
    if (!isResultGroup(group)) throw new Error(`No upload for ${group}`);
    const { field, document } = UPLOADS[group];
    const variables = { ...measurement, auditInfo: auditInfoOf(state) };
    const answer = await evenIfLeft(
      client.mutate<Record<string, StoredReading & { type?: string }>>(document, variables),
    );
    if (group !== 'BG') console.log(`[${field}] SUCCESS:`, answer);
    return answer[field];
  };

  const graphQLPage = async (state: AppState, group: ResultGroup, options: ListOptions) => {
    const variables = { count: 100, page: 1, ...options, filters: filtersOf(state, group) };
    return resultListOf(await client.query<ResultListAnswer>(RESULT_LISTS[group], variables, 'network-only'));
  };

  /**
   * What was measured between two moments, whenever it arrived. The GraphQL form can't search: its list, which is in the
   * order of arrival, is read until `isEnough`, or to its end.
   */
  async function resultsBetween(
    state: AppState,
    group: string,
    [from, until]: [from: number, until: number],
    isEnough = (_page: MeasurementRecord[]) => false,
  ): Promise<ResultList<MeasurementRecord>> {
    if (state.functionality.isHV) {
      const dateRange = { gte: utcText(from), lte: utcText(until) };
      const answer = await resultSearch(state, { pagination: false }, { type: group, dateRange });
      return parseMeasurementResultList(answer, group) as ResultList<MeasurementRecord>;
    }
    const found: ResultList<MeasurementRecord> = { measurements: [], missedMeasurements: [], pageInfo: {} };
    const isWithin = ({ measuredAt }: { measuredAt: number }) => measuredAt >= from && measuredAt <= until;
    for (let page = 1; isResultGroup(group); page += 1) {
      const answer = (await graphQLPage(state, group, { page })) as ResultList<MeasurementRecord>;
      found.measurements.push(...answer.measurements.filter(isWithin));
      found.missedMeasurements.push(...answer.missedMeasurements.filter(isWithin));
      if (page >= (answer.pageInfo.lastPage ?? 1) || isEnough(answer.measurements)) break;
    }
    return found;
  }

  /** Sends the changed fields only: both back ends keep the others. */
  const edit = async <C extends { id: string }>(
    document: GraphQLDocument,
    field: string,
    change: C,
  ): Promise<unknown> => {
    const state = getState();
    if (state.functionality.isHV) return (await editMeasurementResult(state, change))?.data;
    return (await client.mutate<Record<string, unknown>>(document, change))[field];
  };

  return {
    async submitMeasurement(reading: MeasurementRecord | StepsUpload): Promise<StoredReading> {
      const state = getState();
      const group = reading.vitalGroup.name;
      console.log('[submitMeasurement]', group);
      const measurement = transformOutgoingMeasurement(reading, state.unitSelection.serverUnits);
      if (!measurement) throw new Error(`No upload for ${group}`);
      const store = state.functionality.isHV ? storeOnProduct : storeOnGraphQL;
      return store(state, group, { ...measurement, timezone: dayjs.tz.guess() });
    },

    async getResultList<G extends string>(
      group: G,
      options: ListOptions = {},
    ): Promise<ResultList<G extends 'EXERCISE' ? StepsRecord : MeasurementRecord>> {
      const state = getState();
      type Answer = ResultList<G extends 'EXERCISE' ? StepsRecord : MeasurementRecord>;
      if (state.functionality.isHV) {
        const page = {
          size: options.count || 10,
          page: options.page || 1,
          pagination: true,
          sort: [{ direction: 'DESC' as const, property: 'createdAt' }],
        };
        return parseMeasurementResultList(await resultSearch(state, page, { type: group }), group) as Answer;
      }
      if (!isResultGroup(group)) return Promise.reject(null);
      return (await graphQLPage(state, group, options)) as Answer;
    },

    /** What was measured between two moments, however far down the list it stands. */
    getResultsBetween: (group: ReadingGroupName, from: number, until: number) =>
      resultsBetween(getState(), group, [from, until]),

    /** The ids of a reading, if the back end holds it already. */
    async findMeasurement(reading: MeasurementRecord): Promise<StoredReading | undefined> {
      const second = Math.floor(reading.measuredAt / 1000) * 1000;
      const isOlder = ({ measuredAt }: MeasurementRecord) => measuredAt < second;
      const { measurements } = await resultsBetween(
        getState(),
        reading.vitalGroup.name,
        [second, second + 1000],
        (page) => page.length > 0 && page.every(isOlder),
      );
      const found = measurements.find((each) => isSameReading(each, reading));
      return found && { id: found.id, resultId: found.resultId };
    },

    /** The back ends know the note's reading by different ids. */
    addNoteToResult: (measureId: string, note: string, resultId: string) =>
      edit(EDIT_NOTES, 'editMeasurementNotes', {
        id: getState().functionality.isHV ? resultId : measureId,
        user_notes: note,
      }),

    editMealType: (resultId: string, beforeMeal: boolean, mealType: string) =>
      edit(EDIT_MEAL, 'editResult', { id: resultId, beforeMeal, mealType }),

    editMoods: (
      resultId: string,
      hadMedicine: boolean | null | undefined,
      hadActivity: boolean | null | undefined,
      hadInsulin: boolean | null | undefined,
      moodTags: string[] | null | undefined,
    ) => edit(EDIT_MOODS, 'editResult', { id: resultId, hadMedicine, hadActivity, hadInsulin, moodTags }),

    editBpMedicine: (resultId: string, hadMedicine: boolean | null | undefined) =>
      edit(EDIT_MEDICINE, 'editResult', { id: resultId, hadMedicine }),

    editMeasuredAt: (resultId: string, measuredAt: number) =>
      edit(EDIT_TIME, 'editResult', { id: resultId, date: measuredAt }),

    editEXERCISE: ({ id, value, details }: { id: string; value: number; details?: unknown[] | null }) =>
      edit(EDIT_STEPS, 'editEXERCISE', { id, steps: { value, unit: 'step' }, details }),

    /** Nobody waits for the outcome: a refused record resolves with nothing. */
    async createDeviceError(deviceType: string, errorCode: string, description: string) {
      const state = getState();
      if (state.functionality.isHV) return Promise.reject('Not support in HV');
      try {
        const variables = { memberId: state.auth.user.id, deviceType, errorCode, description };
        const answer = await client.mutate<{ createDeviceError?: { id: string } }>(CREATE_DEVICE_ERROR, variables);
        return answer.createDeviceError;
      } catch (error) {
        console.log('[createDeviceError] ERROR:', error);
        return undefined;
      }
    },
  };
}
