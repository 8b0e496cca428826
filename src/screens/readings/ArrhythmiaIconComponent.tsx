import { type StyleProp, View, type ViewStyle } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { DefaultStyles } from '#/components/theme/theme';
import { t } from '#/i18n/translator';

/** A heartbeat that comes too early and then late. */
export const ArrhythmiaIconComponent = ({ style }: { style?: StyleProp<ViewStyle> }) => (
  <View accessible role="img" aria-label={t('Irregular heartbeat')} style={[DefaultStyles.arrhythmiaNormal, style]}>
    <Svg width="100%" height="100%" viewBox="0 0 78 36">
      <Path
        d="M2 20h8l4-14 6 26 4-12h5l3-9 5 17 3-8h18l4-14 6 26 4-12h4"
        fill="none"
        stroke="#D91515"
        strokeWidth={4}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </Svg>
  </View>
);
