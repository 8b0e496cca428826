import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { trackWithProperties } from '#/analytics/client';
import { CLICK_TASK_ITEM_ON_HOME_PAGE, PROPERTIES_TASK_TYPE } from '#/analytics/events';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { Icon } from '#/components/icons/Icon';
import { Text, TouchableOpacity } from '#/components/Text';
import { testTag } from '#/components/testTag';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import type { TaskProgress, TaskType } from '#/features/carePlan/tasksRecords';
import { tasksProgressesSelector } from '#/features/carePlan/tasksSelectors';
import { animationFinished, switchCard, viewTaskDetail } from '#/features/carePlan/tasksSlice';
import { getExerciseGoal } from '#/features/exercise/walkingGoal';
import type { RefusalNotices } from '#/features/home/startMeasurement';
import { t } from '#/i18n/translator';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { CheckDisc } from './discs';
import { ProgressRing, shareDone } from './ProgressRing';
import { TaskPopups } from './TaskPopups';
import { TaskRow } from './TaskRow';

const FILLING = 1000;
const REST_BEFORE_SORTING = 1000;

function Count({ count }: { count: number }) {
  const { f20 } = useFontStyle();
  return <Text style={[styles.count, f20]}>{count}</Text>;
}

/** Fills once, then gives way to the check mark and lets the row move to its new place. */
function CompletingRing({ count }: { count: number }) {
  const dispatch = useAppDispatch();
  const [filled, setFilled] = useState(0);
  const finish = useEffectEvent(() => {
    dispatch(animationFinished());
    setTimeout(() => dispatch(switchCard()), REST_BEFORE_SORTING);
  });
  useEffect(() => {
    const start = Date.now();
    const draw = () => {
      const share = (Date.now() - start) / FILLING;
      setFilled(share);
      if (share < 1) frame = requestAnimationFrame(draw);
      else finish();
    };
    let frame = requestAnimationFrame(draw);
    return () => cancelAnimationFrame(frame);
  }, []);
  return (
    <ProgressRing filled={filled}>
      <Count count={count} />
    </ProgressRing>
  );
}

/** The animation waits until the patient is back on the page. */
function Indicator({ task, isInFront }: { task: TaskProgress; isInFront: boolean }) {
  const currentTask = useAppState((state) => state.tasks.currentTask);
  const isTarget = currentTask?.type === task.type;
  if (task.completed || (isTarget && !currentTask.animating)) return <CheckDisc color="rgba(49,119,201,0.2)" />;
  if (isTarget && isInFront) return <CompletingRing count={task.completedCount + 1} />;
  return (
    <ProgressRing filled={shareDone(task)}>
      {task.type === 'EXERCISE' ? (
        <Icon name="iconexercise_navy" size={30} color={Colors.mainColor} />
      ) : (
        <Count count={task.completedCount} />
      )}
    </ProgressRing>
  );
}

/** The patient's goals of today, this week and this month. */
export function MeasurementTasksContainer(notices: RefusalNotices) {
  const dispatch = useAppDispatch();
  const fontStyle = useFontStyle();
  const isFirstTap = useLeadingEdge(1000);
  const isInFront = useAppState((state) => state.navService.currentRouteName === 'Home');
  // A goal just reached plays its animation in its old place.
  const tasks = useAppState((state) =>
    state.tasks.currentTask ? state.tasks.preTasksProgresses : tasksProgressesSelector(state),
  );

  useEffect(() => {
    if (isInFront) void dispatch(getExerciseGoal());
  }, [dispatch, isInFront]);

  const open = (type: TaskType) => {
    if (!isFirstTap()) return;
    trackWithProperties(CLICK_TASK_ITEM_ON_HOME_PAGE, { [PROPERTIES_TASK_TYPE]: type });
    dispatch(viewTaskDetail(type));
  };

  return (
    <View style={styles.list}>
      {tasks.map((task) => (
        <TouchableOpacity
          key={task.type}
          {...testTag(`HOME_TASK_${task.type}`, `${t(task.vitalSignName)}. ${task.actionDescription}`)}
          role="button"
          onPress={() => open(task.type)}
        >
          <TaskRow task={task} action={task.actionDescription} fontStyle={fontStyle}>
            <Indicator task={task} isInFront={isInFront} />
          </TaskRow>
        </TouchableOpacity>
      ))}
      {isInFront && <TaskPopups {...notices} />}
    </View>
  );
}

const styles = StyleSheet.create({
  list: { gap: 16, paddingHorizontal: 16 },
  count: { color: Colors.mainColor, fontWeight: 'bold' },
});
