import { dayjs } from '#/i18n/dates';
import type { AppState } from '#/store/store';
import type { MeasurementRecord, StepsRecord } from '#/vitals/measurementRecord';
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

const storeOnProduct = async (state: AppState, group: string, measurement: ZonedMeasurement) => {
  const upload = group === 'BP' ? uploadMeasurementForBp : uploadMeasurement;
  const { data } = await evenIfLeft(upload(state, measurement, group));
  return { id: data?.id, resultId: data?.resultId };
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

  /** Readings among which are those of this time. The GraphQL form can't search: its list is read back to there. */
  async function readingsAround(state: AppState, group: string, time: number) {
    if (state.functionality.isHV) {
      const dateRange = { gte: utcText(time), lte: utcText(time + 1000) };
      const answer = await resultSearch(state, { pagination: false }, { type: group, dateRange });
      return parseMeasurementResultList(answer, group).measurements;
    }
    const readings: ResultList['measurements'] = [];
    for (let page = 1; isResultGroup(group); page += 1) {
      const { measurements, pageInfo } = await graphQLPage(state, group, { page });
      readings.push(...measurements);
      const oldest = measurements.at(-1)?.measuredAt ?? time;
      if (page >= (pageInfo.lastPage ?? 1) || oldest < time - 1000) break;
    }
    return readings;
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

    /** The ids of a reading, if the back end holds it already. */
    async findMeasurement(reading: MeasurementRecord): Promise<StoredReading | undefined> {
      const held = await readingsAround(getState(), reading.vitalGroup.name, reading.measuredAt);
      const found = held.find((each) => 'vitals' in each && isSameReading(each, reading));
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
