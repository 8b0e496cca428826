import { BpChart } from './BpChart';
import { CardCarousel } from './CardCarousel';
import { PressureValues, type PressureValuesProps } from './PressureValues';

interface PressureCardsProps extends PressureValuesProps {
  /** When the second card shows its edge, in milliseconds after the first picture. */
  peekAfter: number;
}

/** A blood pressure, and the chart that its stage comes from. */
export const PressureCards = ({ peekAfter, ...pressure }: PressureCardsProps) => (
  <CardCarousel peekAfter={peekAfter}>
    <PressureValues {...pressure} />
    <BpChart thresholds={pressure.thresholds} />
  </CardCarousel>
);
