/*
 * Lays out one row of the task list in three columns: the routine, the vital with its action, and
 * an indicator given by the caller as children. The widths are worked out from the window and the
 * font size first, and the texts are then fitted into them through `fitLines`. The optional marks
 * tint a column or add a word, and change nothing in the layout of the columns.
 */
import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Svg, { Line } from 'react-native-svg';
import { Text } from '#/components/Text';
import { fitLines } from '#/components/theme/fitText';
import type { FontStyle } from '#/components/theme/fontStyles';
import { Colors } from '#/components/theme/theme';
import type { TaskProgress } from '#/features/carePlan/tasksRecords';
import { t } from '#/i18n/translator';

/** For lessons that point at a part of the row. */
export interface Marks {
  /** The word "New!" after the vital's name. */
  highlight?: boolean;
  /**
   * Tints the routine's column; the next two do the same for the texts and the indicator.
   */
  showLeftColor?: boolean;
  showMiddleColor?: boolean;
  showRightColor?: boolean;
}

interface TaskRowProps extends Marks {
  /**
   * Both names are text keys, translated in the row, unlike `action`.
   */
  task: Pick<TaskProgress, 'routineName' | 'vitalSignName'>;
  /** Ready text. */
  action: string;
  actionColor?: string;
  /**
   * Passed in rather than read from a hook, so that a caller can pin the sizes.
   */
  fontStyle: FontStyle;
  /** The ring or mark at the end. */
  children: ReactNode;
}

/** The row's margins, the line, the indicator, and what bold letters take more. */
const BESIDE_TEXTS = 140;

/** One routine of measuring: when, what, and how far the patient is. */
export function TaskRow({ task, action, actionColor = Colors.mainColor, fontStyle, children, ...marks }: TaskRowProps) {
  const { width } = useWindowDimensions();
  // Grows with the font but stops at 27% of the window, so large letters can't squeeze the other
  // column. Size 16 on a width of 390 gives 84; size 24 on 360 would want 126 and gets 97.2.
  const whenWidth = Math.min(5.25 * fontStyle.f16.fontSize, 0.27 * width);
  const [when, vital] = [t(task.routineName), t(task.vitalSignName)];
  // One font, found from both texts together, serves both lines, so the name and the action keep
  // the same size. With the 84 above, 390 - 84 - 140 leaves them 166.
  const font = fitLines(`${vital} ${action}`, fontStyle.f16, width - whenWidth - BESIDE_TEXTS);
  // The dashed line runs at x 0.5, so that a stroke of 1 exactly fills the canvas of width 1.
  return (
    <View style={styles.row}>
      <View style={[styles.when, { width: whenWidth }, marks.showLeftColor && styles.marked]}>
        <Text style={[styles.routine, fitLines(when, fontStyle.f16, whenWidth - 4)]}>{when}</Text>
      </View>
      <Svg width={1} height={56}>
        <Line x1={0.5} y1={0} x2={0.5} y2={56} stroke={Colors.disabledColor} strokeDasharray={[4, 4]} />
      </Svg>
      <View style={[styles.what, marks.showMiddleColor && styles.marked]}>
        <Text style={[styles.vital, font]}>
          {vital}
          {marks.highlight && <Text style={styles.new}>{`  ${t('New!')}`}</Text>}
        </Text>
        <Text style={[font, { color: actionColor }]}>{action}</Text>
      </View>
      <View style={[styles.indicator, marks.showRightColor && styles.marked]}>{children}</View>
    </View>
  );
}

/**
 * Each column stretches to the full height so that a tint fills it from top to bottom, and the
 * hidden overflow cuts the tint at the rounded corners. The indicator's 90 and the 12 beside the
 * texts are part of `BESIDE_TEXTS`, which has to follow when they change.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 80,
    borderRadius: 10,
    backgroundColor: 'white',
    overflow: 'hidden',
  },
  marked: { backgroundColor: 'rgba(49,119,201,0.1)' },
  when: { alignSelf: 'stretch', justifyContent: 'center', paddingHorizontal: 4 },
  routine: { color: Colors.secondaryText, textAlign: 'center' },
  what: { flex: 1, alignSelf: 'stretch', justifyContent: 'center', paddingLeft: 12, paddingVertical: 7 },
  vital: { color: Colors.title, fontWeight: 'bold' },
  new: { color: '#FD6536' },
  indicator: { alignSelf: 'stretch', alignItems: 'center', justifyContent: 'center', width: 90 },
});
