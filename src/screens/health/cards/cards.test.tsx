import { screen } from '@testing-library/react-native';
import { MeasurementSummaryItemWrapper } from '#/screens/readings/MeasurementSummaryItemWrapper';
import type { ShownGroup } from '#/screens/readings/readingTexts';
import { renderWithStore } from '#/testing/componentsTesting';
import { reading } from '#/testing/measurementsTesting';
import type { MeasurementRecord } from '#/vitals/measurementRecord';
import { DEFAULT_THRESHOLDS } from '#/vitals/thresholds';
import { VITAL_GROUP_CGM } from '#/vitals/vitalGroups';
import type { VitalUnits } from '#/vitals/vitalUnits';
import { barWidth, ExerciseSummaryItem } from './ExerciseSummaryItem';

const units = {
  glucose_before_meal: 'mg/dL',
  systolic: 'mmHg',
  heart_rate: 'bpm',
  weight: 'lbs',
  temperature: 'C',
  blood_glucose: 'mmol/L',
} as VitalUnits;

const MIDDAY = new Date(2026, 4, 20, 12).getTime();
beforeEach(() => jest.useFakeTimers({ now: MIDDAY }));
afterEach(() => jest.useRealTimers());

const show = (vitalGroupName: ShownGroup, measurement: MeasurementRecord | null, cgmBrand?: string) =>
  renderWithStore(
    <MeasurementSummaryItemWrapper
      vitalGroupName={vitalGroupName}
      measurement={measurement}
      units={units}
      thresholds={DEFAULT_THRESHOLDS}
      cgmStatus={{ cgmBrand }}
    />,
  );

const now = MIDDAY / 1000;
const YESTERDAY = now - 86_400;

test.each<[string, MeasurementRecord, string[]]>([
  [
    'a pressure without a pulse',
    reading('BP', now, { vitals: { systolic: 182.4, diastolic: 95, heart_rate: 0 } }),
    ['BLOOD PRESSURE', '182/95', 'Hypertensive Crisis', '-- bpm', '12:00 PM'],
  ],
  [
    'a weight of yesterday, of a patient without height',
    reading('HS', YESTERDAY, { vitals: { weight: 176.37 }, meta: { BMI: '--', weight_change: 0 } }),
    ['176.4', '--', '05/19/2026'],
  ],
  [
    'a saturation without perfusion',
    reading('PO', now, { vitals: { oxygen_saturation: 94, perfusion_index: 0 } }),
    ['94', '--', 'LOW'],
  ],
  ['a temperature', reading('TM', now, { vitals: { temperature: 36.64 } }), ['36.6', ' °C']],
  [
    'a sensor reading',
    reading('BG', now, { vitalGroup: VITAL_GROUP_CGM, vitals: { blood_glucose: 7.84 } }),
    ['CGM (Dexcom)', '7.8', ' mmol/L'],
  ],
])('%s', (_, measurement, texts) => {
  show(measurement.vitalGroup.name as ShownGroup, measurement, 'DEXCOM');
  for (const text of texts) screen.getByText(text);
  screen.getByText('View more');
});

test('a group without readings has nothing more to view', () => {
  show('TM', null);
  screen.getByText("You don't have any measurements yet");
  expect(screen.queryByText('View more')).toBeNull();
});

test.each([
  [3150.7, 7000, '45% of weekly goal (3,150/7,000)', 164.1],
  [8400, 7000, '120% of weekly goal (8,400/7,000)', 350],
  [0, 7000, '0% of weekly goal (0/7,000)', 12],
  [500, 0, '0% of weekly goal (500/0)', 0],
])('%d steps of %d', (completedCount, totalCount, text, width) => {
  const measurement = { completedCount, totalCount };
  renderWithStore(<ExerciseSummaryItem measurement={measurement} highLights="" />);
  screen.getByText(text);
  expect(barWidth(measurement, 350)).toBeCloseTo(width, 0);
});
