import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors, DefaultStyles, isIphone8 } from '#/components/theme/theme';
import { SUPPORTED_VITAL_GROUPS } from '#/devices/knowledgeBase';
import { t } from '#/i18n/translator';
import { HeaderGround } from '#/screens/home/cards/HeaderGround';
import { RoutineTaskItem } from '#/screens/home/cards/RoutineTaskItem';
import { ScheduleHeading } from '#/screens/home/cards/ScheduleHeading';
import type { Marks } from '#/screens/home/cards/TaskRow';
import { TimerCarousel } from '#/screens/home/cards/TimerCarousel';
import { ChatEntryCard } from '#/screens/readings/ChatEntryCard';
import { useAppState } from '#/store/useStore';
import { Spot } from './pointing';
import { EXERCISE_TASKS, type TourType, VITAL_TASKS } from './samples';

const HEADER_HEIGHT = 282;

const ignore = () => {};

/** Takes its room, whether it is seen or not. */
const Shown = ({ when, children }: { when: boolean; children: ReactNode }) => (
  <View aria-hidden={!when} style={[styles.inert, !when && styles.unseen]}>
    {children}
  </View>
);

interface SampleHomeProps {
  type: TourType;
  /** Makes it the copy that lies over the page: a veil that leaves out this part alone. */
  lit?: 'header' | 'chat' | 'tasks' | 'task';
  /** These two are for the lit task. */
  marks?: Marks;
  onPressTask?: () => void;
}

/** The home page with made-up tasks. The page and its copy are laid out alike, so they cover each other everywhere. */
export function SampleHome({ type, lit, marks, onPressTask }: SampleHomeProps) {
  const { firstName, userAssignees } = useAppState((state) => state.userProfile);
  const { bottom } = useSafeAreaInsets();
  const isExercise = type === 'EXERCISE';
  const tasks = isExercise ? EXERCISE_TASKS : VITAL_TASKS;
  const ownTask = tasks.find((task) => task.type === type) ?? tasks[0];
  const ownPlace = isExercise ? tasks.length - 1 : 0;
  const litTasks = lit === 'tasks' ? (isIphone8() ? 2 : 3) : 0;

  const taskAt = (place: number) => {
    if (lit === 'task' && place === ownPlace) {
      const card = <RoutineTaskItem item={ownTask} {...marks} />;
      return onPressTask ? (
        <TouchableOpacity role="button" onPress={onPressTask}>
          {card}
        </TouchableOpacity>
      ) : (
        card
      );
    }
    return (
      <Shown when={!lit || place < litTasks}>
        <RoutineTaskItem item={tasks[place]} />
      </Shown>
    );
  };

  return (
    <View style={styles.page}>
      <Spot name="header" style={[styles.header, styles.inert, lit && lit !== 'header' && styles.veil]}>
        {!lit && <HeaderGround />}
        {!lit && <TimerCarousel forceUpdate groups={SUPPORTED_VITAL_GROUPS} onPressStart={ignore} />}
      </Spot>
      <View
        style={[styles.body, lit && styles.veil, isExercise && [styles.fromBottom, { paddingBottom: 120 + bottom }]]}
      >
        <Shown when={!lit}>
          <Text style={styles.greeting}>{`${t('Morning')}, ${firstName ?? ''}`}</Text>
          <ScheduleHeading />
        </Shown>
        {tasks.map((task, place) => (
          <Spot key={task.type} name={place === ownPlace ? 'task' : undefined} style={styles.task}>
            {taskAt(place)}
          </Spot>
        ))}
      </View>
      {(!lit || lit === 'chat') && (
        <Spot name="chat" style={[styles.chat, styles.inert, { bottom: 16 + bottom }]}>
          <ChatEntryCard patientAssignees={userAssignees} focusable={false} />
        </Spot>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  inert: { pointerEvents: 'none' },
  unseen: { opacity: 0 },
  veil: { backgroundColor: Colors.backdrop },
  header: { height: HEADER_HEIGHT, paddingTop: 60 },
  body: { flex: 1, gap: 16, overflow: 'hidden', paddingTop: 24 },
  fromBottom: { justifyContent: 'flex-end' },
  greeting: { ...DefaultStyles.textHeader1, paddingHorizontal: 16 },
  task: { marginHorizontal: 16 },
  chat: { position: 'absolute', left: 0, right: 0 },
});
