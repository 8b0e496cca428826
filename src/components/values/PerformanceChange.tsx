import { Icon } from '../icons/Icon';
import { Colors } from '../theme/theme';
import { type TrendProps, trendOf } from './trend';

const GLYPHS = { up: 'iconUp', down: 'iocnDown', level: 'iconDraw' };

export const PerformanceChange = ({ value, size }: TrendProps) => (
  <Icon name={trendOf(value, GLYPHS)} size={size || 12} color={Colors.mainColor} />
);
