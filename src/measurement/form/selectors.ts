import { createSelector } from '#/store/createSelector';
import type { AppState } from '#/store/store';
import type { MeasurementRecord, VitalGroupName, Vitals } from '#/vitals/measurementRecord';
import { decide5TierBP, decideBMILevel, decideHighNormalLowBG, decidePOLevel, decideTMLevel } from '#/vitals/severity';
import type { ConvertedThresholds } from '#/vitals/thresholds';
import type { UnitVital } from '#/vitals/vitalUnits';
import { withPendingEdits } from '../readings/editQueues';
import { readingsOf } from '../readings/merged';
import { convertReading, convertVitals, remembered } from '../readings/selectors';
import { thresholdsWithConvertedUnitSelector } from '../thresholdsSlice';
import { isReading, type PartialReading, shownReading } from './state';

/** -1 while the profile has no height. */
export const heightInMetres = ({ userProfile: { height } }: AppState) =>
  height?.value ? Number(height.value) / 100 : -1;

const shownSelector = ({ measureForm }: AppState) => shownReading(measureForm);

/** The weight before the one that is shown. */
function previousWeight(state: AppState): MeasurementRecord | undefined {
  const shown = shownSelector(state);
  if (!isReading(shown) || shown.vitalGroup.name !== 'HS') return undefined;
  return readingsOf(state.measurements.HS).find(({ measuredAt }) => measuredAt < shown.measuredAt);
}

const queuesSelector = createSelector(
  [
    ({ measurements }) => measurements.offlineNoteRequests,
    ({ measurements }) => measurements.offlineMealTypeRequests,
    ({ measurements }) => measurements.offlineMeasuredAtRequests,
    ({ measurements }) => measurements.offlineMoodsRequests,
    ({ measurements }) => measurements.offlineBpMedicineRequests,
  ],
  (
    offlineNoteRequests,
    offlineMealTypeRequests,
    offlineMeasuredAtRequests,
    offlineMoodsRequests,
    offlineBpMedicineRequests,
  ) => ({
    offlineNoteRequests,
    offlineMealTypeRequests,
    offlineMeasuredAtRequests,
    offlineMoodsRequests,
    offlineBpMedicineRequests,
  }),
);

type DisplayedReading = PartialReading & { vitals: Vitals };

/** The shown reading in the patient's units, with the edits that the back end doesn't have yet. */
export const measurementWithConvertedUnitsSelector = createSelector(
  [shownSelector, (state) => state.unitSelection, queuesSelector, heightInMetres, previousWeight],
  (shown, units, queues, height, previous): DisplayedReading => {
    if (!isReading(shown) || !shown.vitals) return { ...shown, vitals: {} };
    const [reading] = shown.id ? withPendingEdits(queues, [shown]) : [shown];
    return convertReading(reading, units, height, previous);
  },
);

const NO_VITALS: Vitals = {};
const exactVitals = remembered(convertVitals);
const shownVitals = remembered(convertVitals);

/** With `manualInput` typed weights come back as they were typed. */
export const vitalsWithConvertedUnitsSelector = (state: AppState, { manualInput }: { manualInput: boolean }) =>
  (manualInput ? exactVitals : shownVitals)(shownSelector(state).vitals ?? NO_VITALS, state.unitSelection, manualInput);

type Judge = (reading: MeasurementRecord, thresholds: ConvertedThresholds) => string | undefined;

/** The vital whose unit stands for the group's, and how the group's readings are judged. */
const JUDGEMENTS: { [N in VitalGroupName]?: { unitOf: UnitVital; judge: Judge } } = {
  BG: { unitOf: 'glucose_after_meal', judge: decideHighNormalLowBG },
  BP: { unitOf: 'systolic', judge: decide5TierBP },
  HS: { unitOf: 'weight', judge: ({ meta }) => decideBMILevel(meta.BMI) },
  PO: { unitOf: 'oxygen_saturation', judge: decidePOLevel },
  TM: { unitOf: 'temperature', judge: decideTMLevel },
};

/** A reading in brief; empty while none is shown. */
export interface ShareableReading extends Pick<PartialReading, 'id' | 'measuredAt' | 'meta' | 'vitalGroup' | 'vitals'> {
  unit?: string;
  severity?: string;
}

/** What the chat tells of the shown reading. */
export const measurementShareWithConvertedUnitsSelector = createSelector(
  [
    shownSelector,
    (state) => state.unitSelection,
    (state) => thresholdsWithConvertedUnitSelector(state),
    heightInMetres,
    previousWeight,
  ],
  (shown, units, thresholds, height, previous): ShareableReading => {
    if (!isReading(shown)) return {};
    const reading = convertReading(shown, units, height, previous);
    const { meta, vitalGroup, vitals, measuredAt, id } = reading;
    const view = { meta, vitalGroup, vitals, measuredAt, id };
    const judgement = JUDGEMENTS[vitalGroup.name];
    if (!judgement) return view;
    return { ...view, unit: units[judgement.unitOf], severity: judgement.judge(reading, thresholds) };
  },
);

/** The strip reminder is still wanted, and the patient measures with the meter that ejects its strips. */
export const isMeasureWithQC6Selector = ({ measureForm }: AppState) =>
  measureForm.pullOutStripRemind &&
  measureForm.vitalGroup?.name === 'BG' &&
  measureForm.defaultDevices.some(({ model }) => model === 'QC6');
