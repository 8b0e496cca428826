/*
 * Decides which popup stands over the home screen and ties its buttons to tracking, the store and
 * navigation. Both messages live in the tasks state: an opened goal goes before a congratulation,
 * and with neither, or before `useDialogTurn` agrees, nothing is drawn. Handlers report the event
 * first and then dispatch, and it is the cleared state that takes the popup away.
 */
import { StyleSheet } from 'react-native';
import { trackWithProperties } from '#/analytics/client';
import * as events from '#/analytics/events';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { SafeModal } from '#/components/dialogs/SafeModal';
import { useDialogTurn } from '#/components/dialogs/useDialogTurn';
import { Pressable } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import type { TaskType } from '#/features/carePlan/tasksRecords';
import { dismissTaskDetail, toSeeMySchedule } from '#/features/carePlan/tasksSlice';
import { type RefusalNotices, startMeasurement } from '#/features/home/startMeasurement';
import { navigate } from '#/navigation/navService';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { CongratsPopup } from './CongratsPopup';
import { TaskDetailPopup } from './TaskDetailPopup';

/**
 * Partial, because not each task type has an event; for the others `startMeasurement` gets
 * undefined.
 */
const START_EVENTS: Partial<Record<TaskType, string>> = {
  BG: events.CLICK_BLOOD_SUGAR_START_ON_POP,
  BP: events.CLICK_BLOOD_PRESSURE_START_ON_POP,
  HS: events.CLICK_WEIGHT_START_ON_POP,
  PO: events.CLICK_SPO2_START_ON_POP,
  TM: events.CLICK_THERMOMETER_START_ON_POP,
};

/** The goal that the patient opened, else the congratulation that their last reading earned. */
export function TaskPopups(notices: RefusalNotices) {
  const dispatch = useAppDispatch();
  const { popupMessage, congratsMessage } = useAppState((state) => state.tasks);
  // Closing, measuring and opening the schedule all ask this one guard and do nothing when it
  // returns false, so a double tap isn't reported or dispatched twice.
  const isFirstTap = useLeadingEdge(1000);
  const type = popupMessage?.type ?? congratsMessage?.type;
  // Must stay above the early return, since hooks have to run in the same order on each render;
  // with no message it is told false.
  const visible = useDialogTurn(type !== undefined);
  if (!type || !visible) return null;

  // Adds the task type to each event, so the handlers pass just what is special to them.
  const report = (event: string, properties = {}) =>
    trackWithProperties(event, { [events.PROPERTIES_TASK_TYPE]: type, ...properties });
  // Builds a handler: calling it during render does nothing yet, and the function it returns does
  // the work on the press.
  const close = (event: string, properties?: object) => () => {
    if (!isFirstTap()) return;
    report(event, properties);
    dispatch(dismissTaskDetail());
  };
  // The popup is dismissed before the measurement starts. `type` was read during render, so it
  // still holds after the message is gone. Exercise has no measurement to start.
  const measure = (event: string) => () => {
    if (!isFirstTap()) return;
    report(event);
    dispatch(dismissTaskDetail());
    if (type !== 'EXERCISE') dispatch(startMeasurement(type, START_EVENTS[type], notices));
  };
  const viewSteps = () => {
    close(events.CLICK_VIEW_DETAILS_ON_POPUP_PAGE)();
    navigate('ExerciseList');
  };
  // Dispatches `toSeeMySchedule` with the type, where the other handlers dispatch
  // `dismissTaskDetail`.
  const openSchedule = () => {
    if (!isFirstTap()) return;
    report(events.CLICK_SCHEDULE_ON_POPUP_PAGE);
    dispatch(toSeeMySchedule(type));
  };

  // The inner Pressable has no handler, but it takes the touches on the panel, which would
  // otherwise count as presses on the backdrop. The backdrop closes a goal but not a
  // congratulation, which has to be answered with its button. The empty `onRequestClose` leaves
  // Android's back button without effect.
  return (
    <SafeModal transparent animationType="fade" visible onRequestClose={() => {}}>
      <Pressable
        accessible={false}
        style={styles.backdrop}
        onPress={popupMessage ? close(events.CLICK_OUTSIDE_AREA_TO_CLOSE) : undefined}
      >
        <Pressable accessible={false} style={styles.body}>
          {popupMessage ? (
            <TaskDetailPopup
              detail={popupMessage}
              onSchedule={openSchedule}
              onMeasure={measure(events.CLICK_MEASURE_NOW_ON_POPUP_PAGE)}
              onMeasureAgain={measure(events.CLICK_CHECK_AGAIN_ON_POPUP_PAGE)}
              onViewSteps={viewSteps}
              onClose={close(events.CLICK_CLOSE_ON_POPUP_PAGE)}
            />
          ) : (
            congratsMessage && (
              <CongratsPopup
                congrats={congratsMessage}
                onDone={close(events.CLICK_DONE_ON_CONGRATS_POP, {
                  [events.PROPERTIES_CONGRATS_TYPE]: congratsMessage.firstTest ? 'FIRST_CHECK' : 'FIRST_ACHIEVED',
                })}
              />
            )
          )}
        </Pressable>
      </Pressable>
    </SafeModal>
  );
}

const styles = StyleSheet.create({
  backdrop: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: Colors.backdrop },
  body: { flexShrink: 1 },
});
