/*
 * Times an export of BP readings through a mocked back end, once with 5,000 and once with 500, and
 * compares the times per 1,000. A ratio near 1 means that the cost grows in step with the number
 * of readings.
 */
import { exportAndShareSpecificData } from '#/measurement/export/exportReadings';
import { shared } from '#/platform/doubles/sharing';
import { phone, reading } from '#/testing/measurementsTesting';
import { VITAL_GROUP_BP } from '#/vitals/vitalGroups';
import { compare, report } from './report';

/** An export of so many readings, none of them loaded yet, from a back end that answers at once. */
const timeFor1000Of = (total: number) => async () => {
  const { api, dispatch } = phone();
  // Newest first and 40,000 seconds apart: 5,000 readings run from 200,000,000 down to 40,000, so
  // all lie between 0 and now, the span that is exported.
  const all = Array.from({ length: total }, (_, index) =>
    reading('BP', (total - index) * 40_000, { tempId: undefined, id: `${index}`, resultId: `${index}` }),
  );
  jest.spyOn(api.measurement, 'getResultsBetween').mockResolvedValue({
    measurements: all,
    missedMeasurements: [],
    pageInfo: { total },
  });
  // The list outlives a run; without this the check for exactly one shared item would fail from
  // the second run on.
  shared.length = 0;
  const start = performance.now();
  await dispatch(exportAndShareSpecificData([VITAL_GROUP_BP], 0, Date.now()));
  const time = performance.now() - start;
  expect(shared).toHaveLength(1);
  return (time * 1000) / total;
};

test('exporting', async () => {
  const times = await compare(timeFor1000Of(5000), timeFor1000Of(500), 9);
  report('Exporting 1,000 readings out of 5,000 against out of 500', times, 1.5);
}, 120_000);
