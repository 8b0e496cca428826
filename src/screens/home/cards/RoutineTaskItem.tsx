/*
 * Fills a `TaskRow` for one routine task, with a ring at its end that shows the share done around
 * a count or, for exercise, an icon. The same row also draws a fixed list of grey sample tasks for
 * discharged patients. Nothing here reads the store or reacts to a press; all that shows comes
 * from the props and the constants below.
 */
import { StyleSheet, View } from 'react-native';
import { Icon } from '#/components/icons/Icon';
import { Text } from '#/components/Text';
import { FONT_STYLES } from '#/components/theme/fontStyles';
import { Colors } from '#/components/theme/theme';
import type { TaskProgress } from '#/features/carePlan/tasksRecords';
import { t } from '#/i18n/translator';
import { ProgressRing, shareDone } from './ProgressRing';
import { type Marks, TaskRow } from './TaskRow';

/**
 * Just the fields that the row and the ring read, so that the constants below can stand in for
 * full records.
 */
type RoutineTask = Pick<
  TaskProgress,
  'type' | 'routineName' | 'vitalSignName' | 'actionDescription' | 'completedCount' | 'totalCount'
>;

interface RoutineTaskItemProps extends Marks {
  /** Its `actionDescription` is the key of a text. */
  item: RoutineTask;
  /** Draws the task in grey. */
  isDischarge?: boolean;
}

/** The picture of a task: it keeps its text sizes and does nothing. */
export function RoutineTaskItem({ item, isDischarge, ...marks }: RoutineTaskItemProps) {
  // Colours the ring and the count. The action text has a fainter grey of its own, and the
  // exercise icon keeps the main colour in both cases.
  const color = isDischarge ? Colors.secondaryText : Colors.mainColor;
  return (
    <TaskRow
      task={item}
      action={t(item.actionDescription)}
      actionColor={isDischarge ? Colors.faint : Colors.mainColor}
      fontStyle={FONT_STYLES.NORMAL}
      {...marks}
    >
      <ProgressRing filled={shareDone(item)} color={color}>
        {item.type === 'EXERCISE' ? (
          <Icon name="iconexercise_navy" size={30} color={Colors.mainColor} />
        ) : (
          <Text style={[styles.count, { color }]}>{item.completedCount}</Text>
        )}
      </ProgressRing>
    </TaskRow>
  );
}

/**
 * With a count of 0, `shareDone` returns its sliver of 0.02 without using the total, so the 5
 * doesn't affect the drawing.
 */
const INACTIVE = { actionDescription: 'Tap to start', completedCount: 0, totalCount: 5 };

/**
 * The types must differ from each other, because they are the keys of the list.
 */
const INACTIVE_TASKS: RoutineTask[] = [
  { type: 'BG', routineName: 'Today', vitalSignName: 'Blood Sugar', ...INACTIVE },
  { type: 'BP', routineName: 'Weekly Routine', vitalSignName: 'Blood Pressure', ...INACTIVE },
  { type: 'HS', routineName: 'Monthly Routine', vitalSignName: 'Weight', ...INACTIVE },
];

/** What a discharged patient sees in place of their goals. */
export const InactiveRoutineTasks = () => (
  <View style={styles.list}>
    {INACTIVE_TASKS.map((item) => (
      <RoutineTaskItem key={item.type} item={item} isDischarge />
    ))}
  </View>
);

const styles = StyleSheet.create({
  list: { gap: 16, paddingHorizontal: 16 },
  count: { fontSize: 20, lineHeight: 28, fontWeight: 'bold' },
});
