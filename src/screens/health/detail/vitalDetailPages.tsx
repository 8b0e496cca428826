import { OxygenCard } from '#/screens/readings/oxygen';
import { TemperatureCard } from '#/screens/readings/temperature';
import { WeightCards } from '#/screens/readings/weight';
import { DetailPageFrame } from './DetailPageFrame';
import type { DetailPageProps } from './detailProps';

export function WeightDetailPage(detail: DetailPageProps) {
  const { vitals, meta } = detail.measurement;
  return (
    <DetailPageFrame detail={detail}>
      <WeightCards
        unit={detail.units.weight}
        weight={vitals.weight ?? 0}
        change={meta.weight_change ?? 0}
        BMI={meta.BMI}
      />
    </DetailPageFrame>
  );
}

export const SpO2DetailPage = (detail: DetailPageProps) => (
  <DetailPageFrame detail={detail}>
    <OxygenCard vitals={detail.measurement.vitals} />
  </DetailPageFrame>
);

export const TemperatureDetailPage = (detail: DetailPageProps) => (
  <DetailPageFrame detail={detail}>
    <TemperatureCard value={detail.measurement.vitals.temperature ?? 0} unit={detail.units.temperature} />
  </DetailPageFrame>
);
