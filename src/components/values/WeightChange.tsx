import { Icon } from '../icons/Icon';
import { type TrendProps, trendOf } from './trend';

const ARROWS = {
  up: { name: 'weight-gain-arrow', color: 'rgb(242,127,127)' },
  down: { name: 'weight-loss-arrow', color: 'rgb(94,219,167)' },
  level: { name: 'weight-same-arrow', color: 'rgb(166,214,242)' },
};

export const WeightChange = ({ value, size }: TrendProps) => <Icon {...trendOf(value, ARROWS)} size={size || 12} />;
