import type { MeasurementRecord, VitalGroupName, VitalName } from '#/vitals/measurementRecord';
import {
  type BgSeverity,
  decide5TierBP,
  decideCGMLevel,
  decideHighNormalLowBG,
  decidePOLevel,
  decideTMLevel,
  get5TierSeverityColor,
  getPOColor,
  getTMColor,
} from '#/vitals/severity';
import type { ReadingThresholds } from '#/vitals/thresholds';

/** A reading in the patient's units. */
export type ShownReading = Pick<MeasurementRecord, 'vitals' | 'meta' | 'vitalGroup'>;

export interface Judgement {
  /** A key for the translator. */
  word: string;
  color: string;
}

const CRITICAL = { word: 'Critical', color: 'rgb(240, 102, 107)' };
const YELLOW = 'rgb(253, 181, 67)';

export const BG_JUDGEMENTS: Record<BgSeverity, Judgement> = {
  CriticallyHigh: CRITICAL,
  CriticallyLow: CRITICAL,
  High: { word: 'High', color: YELLOW },
  Low: { word: 'Low', color: YELLOW },
  Normal: { word: 'Normal', color: 'rgb(54, 204, 141)' },
};

interface Judge {
  /** Without these there is nothing to judge. */
  needs: (reading: ShownReading) => VitalName[];
  judge: (reading: ShownReading, thresholds: ReadingThresholds) => Judgement;
}

const judgeBy =
  <L extends string>(
    decide: (reading: ShownReading, thresholds: ReadingThresholds) => L,
    colorOf: (level: L) => string,
  ): Judge['judge'] =>
  (reading, thresholds) => {
    const word = decide(reading, thresholds);
    return { word, color: colorOf(word) };
  };

const bgVitalOf = ({ vitals }: ShownReading): VitalName[] => [
  vitals.glucose_before_meal ? 'glucose_before_meal' : 'glucose_after_meal',
];

/** Weights are not judged. */
const JUDGES: { [N in VitalGroupName]?: Judge } = {
  BG: { needs: bgVitalOf, judge: (reading, thresholds) => BG_JUDGEMENTS[decideHighNormalLowBG(reading, thresholds)] },
  BP: { needs: () => ['systolic', 'diastolic'], judge: judgeBy(decide5TierBP, get5TierSeverityColor) },
  PO: { needs: () => ['oxygen_saturation'], judge: judgeBy(decidePOLevel, getPOColor) },
  TM: { needs: () => ['temperature'], judge: judgeBy(decideTMLevel, getTMColor) },
  CGM: { needs: () => ['blood_glucose'], judge: judgeBy(decideCGMLevel, getTMColor) },
};

/** How a reading stands, or null when its values tell nothing: such a reading must not look normal. */
export function judgementOf(reading: ShownReading, thresholds: ReadingThresholds): Judgement | null {
  const judge = JUDGES[reading.vitalGroup.name];
  return judge?.needs(reading).every((vital) => reading.vitals[vital]) ? judge.judge(reading, thresholds) : null;
}
