import { isReading } from '#/measurement/form/state';
import { MeasurementSummaryItemWrapper } from '#/screens/readings/MeasurementSummaryItemWrapper';
import { ResultPageFrame } from './ResultPageFrame';
import type { ResultPageProps } from './resultProps';

/** The result of a vital group that has no page of its own yet. */
export const PlainResultPage = (result: ResultPageProps) => (
  <ResultPageFrame result={result}>
    <MeasurementSummaryItemWrapper
      vitalGroupName={result.group}
      measurement={isReading(result.measurement) ? result.measurement : null}
      units={result.units}
      thresholds={result.thresholds}
      viewMore={false}
    />
  </ResultPageFrame>
);
