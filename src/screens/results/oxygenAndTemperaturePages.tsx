import { OxygenCard } from '#/screens/readings/oxygen';
import { TemperatureCard } from '#/screens/readings/temperature';
import { ResultPageFrame } from './ResultPageFrame';
import type { ResultPageProps } from './resultProps';

export const BloodOxygenResultPage = (result: ResultPageProps) => (
  <ResultPageFrame result={result}>
    <OxygenCard vitals={result.vitals} />
  </ResultPageFrame>
);

export const TemperatureResultPage = (result: ResultPageProps) => (
  <ResultPageFrame result={result}>
    <TemperatureCard value={result.vitals.temperature ?? 0} unit={result.units.temperature} />
  </ResultPageFrame>
);
