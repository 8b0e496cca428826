import { type DimensionValue, StyleSheet, View } from 'react-native';
import { TutorialTipBox } from '#/components/TutorialTipBox';
import { t } from '#/i18n/translator';
import { Triangle } from '../devices/DeviceParts';

interface CoachMarkProps {
  /** A key for the translator. */
  text: string;
  /** Below the upper edge of what it lies in. */
  top: DimensionValue;
  points?: 'up' | 'down';
}

/** The tip of an introduction, over the page. Taps go through it to what it is about. */
export const CoachMark = ({ text, top, points = 'down' }: CoachMarkProps) => (
  <View style={[styles.mark, { top }]}>
    {points === 'up' && <Triangle points="up" />}
    <TutorialTipBox imageName={`point_${points}`} content={t(text)} style={styles.box} />
    {points === 'down' && <Triangle points="down" />}
  </View>
);

const styles = StyleSheet.create({
  mark: { position: 'absolute', left: 20, right: 20, pointerEvents: 'none' },
  box: { borderRadius: 12 },
});
