import { View } from 'react-native';
import { t } from '#/i18n/translator';
import { Icon } from '../icons/Icon';
import { type TrendProps, trendOf } from './trend';

const ARROWS = {
  up: { name: 'weight-gain-arrow', color: 'rgb(242,127,127)' },
  down: { name: 'weight-loss-arrow', color: 'rgb(94,219,167)' },
  level: { name: 'weight-same-arrow', color: 'rgb(166,214,242)' },
};

const WORDS = { up: 'Rising', down: 'Falling', level: 'Steady' };

/** Stands before the number, which has no sign. */
export const WeightChange = ({ value, size }: TrendProps) => (
  <View accessible role="img" aria-label={t(trendOf(value, WORDS))}>
    <Icon {...trendOf(value, ARROWS)} size={size || 12} />
  </View>
);
