import { type DimensionValue, StyleSheet, View } from 'react-native';
import { t } from '#/i18n/translator';
import { BUBBLE_COLOR } from './bubble';
import { TutorialTipBox } from './TutorialTipBox';

type Direction = 'up' | 'down';

/** Leads from a bubble to what it is about. */
export const Triangle = ({ points }: { points: Direction }) => <View style={[styles.triangle, styles[points]]} />;

interface CoachMarkProps {
  /** A key for the translator. */
  text: string;
  points?: Direction;
  /** Its place over the page. With neither of the two it lies in line with the rest. */
  top?: DimensionValue;
  bottom?: DimensionValue;
}

/** The tip of an introduction. Taps go through it to what it is about. */
export const CoachMark = ({ text, points = 'down', top, bottom }: CoachMarkProps) => (
  <View style={[styles.mark, (top ?? bottom) !== undefined && styles.overPage, { top, bottom }]}>
    {points === 'up' && <Triangle points="up" />}
    <TutorialTipBox imageName={`point_${points}`} content={t(text)} style={styles.box} />
    {points === 'down' && <Triangle points="down" />}
  </View>
);

const styles = StyleSheet.create({
  mark: { pointerEvents: 'none' },
  overPage: { position: 'absolute', left: 20, right: 20 },
  box: { borderRadius: 12 },
  triangle: {
    alignSelf: 'center',
    width: 0,
    height: 0,
    borderLeftWidth: 8,
    borderRightWidth: 8,
    borderLeftColor: 'transparent',
    borderRightColor: 'transparent',
  },
  up: { borderBottomWidth: 10, borderBottomColor: BUBBLE_COLOR },
  down: { borderTopWidth: 10, borderTopColor: BUBBLE_COLOR },
});
