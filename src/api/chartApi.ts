import type { TimePeriod } from '#/vitals/timePeriod';
import {
  type ChartData,
  isTrendGroup,
  type StepsAnswer,
  type TrendAnswer,
  type TrendGroup,
  transformChartResponse,
} from './parsers/chartTransforms';
import { parseMeasurementResultListForChart } from './parsers/measurementParsers';
import { resultSearch, utcText } from './parsers/measurementRequests';
import { type GraphQLClient, gql } from './transport/graphql';
import type { StateReader } from './transport/productBackend';

const SERIES: Record<TrendGroup, string[]> = {
  BG: ['BG_before_meal', 'BG_after_meal'],
  BP: ['BP_systolic_blood_pressure', 'BP_diastolic_blood_pressure'],
  HS: ['HS_body_weight', 'HS_body_weight_change'],
  PO: ['PO_blood_oxygen', 'PO_perfusion_index', 'PO_heart_rate'],
  TM: ['TM_body_temperature'],
};

const trendsOf = (group: TrendGroup) =>
  gql(`
    query userVitalTrendsByTimeRange($memberId: EID!, $timeRange: UserVitalsTimeRangeEnum!, $vitalTypes: [Vital]!) {
      userVitalTrendsByTimeRange(memberId: $memberId, timeRange: $timeRange, vitalTypes: $vitalTypes) {
        meta { aggregation }
        series { ${SERIES[group].map((series) => `${series} { date value count }`).join(' ')} }
      }
    }
  `);

const STEPS_TREND = gql`
  query userExerciseTrendsByTimeRange($memberId: EID!, $timeRange: UserVitalsTimeRangeEnum!) {
    userExerciseTrendsByTimeRange(memberId: $memberId, timeRange: $timeRange) {
      data { date value count }
    }
  }
`;

export const initializeChartAPI = (client: GraphQLClient, getState: StateReader) => ({
  /** The bounds count on the product back end only; the other one knows the period by name. */
  async getChartData(
    vitalGroupName: string,
    timeRange: TimePeriod,
    end: number,
    start: number,
  ): Promise<ChartData | undefined> {
    const state = getState();
    if (state.functionality.isHV) {
      const dateRange = { gte: utcText(start), lte: utcText(end) };
      const answer = await resultSearch(state, { pagination: false }, { type: vitalGroupName, dateRange });
      return parseMeasurementResultListForChart(answer, vitalGroupName, timeRange);
    }
    const variables = { memberId: state.auth.user.id, timeRange };
    if (vitalGroupName === 'EXERCISE') {
      const answer = await client.query<{ userExerciseTrendsByTimeRange?: StepsAnswer }>(
        STEPS_TREND,
        variables,
        'network-only',
      );
      return transformChartResponse('EXERCISE', answer.userExerciseTrendsByTimeRange, timeRange);
    }
    if (!isTrendGroup(vitalGroupName)) throw new Error(`getChartData invalid vitalGroupName ${vitalGroupName}`);
    const answer = await client.query<{ userVitalTrendsByTimeRange?: TrendAnswer }>(
      trendsOf(vitalGroupName),
      { ...variables, vitalTypes: [vitalGroupName] },
      'network-only',
    );
    return transformChartResponse(vitalGroupName, answer.userVitalTrendsByTimeRange);
  },
});
