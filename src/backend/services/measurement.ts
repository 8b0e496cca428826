/*
 * Binds measurements and lab results to their base paths. Lab results add no operations, while
 * measurements add several ways to create a record, all read back as MeasurementClass, and
 * summaries with classes of their own.
 */
import { get, listOf, one, pageOf, post, service } from '../core/operation';
import {
  LabResultClass,
  MeasurementClass,
  MeasurementResponseClass,
  MonthlyMeasurementClass,
  WeightSummaryClass,
} from '../records/measurement';
import { LastMeasurementResponseClass } from '../records/visit';

/**
 * The baseline is read with memberId in the path but written to /bp-baseline without one, so only
 * the measurement body can carry the member. The list call is read as one
 * MeasurementResponseClass, whereas the search for deleted measurements gives a page.
 */
export const measurement = service('Measurement', '/v1/hv/measurement', MeasurementClass, {
  createBpPylo: post('/bp-pylo', 'createBpRequestPylo', one(MeasurementClass)),
  createBgTellvo: post('/bg-tellvo', 'createBgRequestTellvo', one(MeasurementClass)),
  resultList: post('/list', 'searchRequest', one(MeasurementResponseClass)),
  getWeightSummary: post('/weight-summary', 'searchRequest', one(WeightSummaryClass)),
  getMonthlyMeasurements: get('/{memberId}/monthly-measurement', listOf(MonthlyMeasurementClass)),
  insertFromApp: post('/insert-from-app', 'measurement', one(MeasurementClass)),
  insertBpBaseline: post('/bp-baseline', 'measurement', one(MeasurementClass)),
  getBpBaseline: get('/{memberId}/bp-baseline', one(MeasurementClass)),
  softDeleteMeasurement: post('/soft-delete', 'request', one(MeasurementClass)),
  getMemberLastAllMeasurementTypeTime: get('/{memberId}/last-measurement', listOf(LastMeasurementResponseClass)),
  searchDeletedMeasurement: post('/search-delete', 'request', pageOf(MeasurementClass)),
});

export const labResult = service('LabResult', '/v1/hv/labResults', LabResultClass);
