/*
 * Lays out the panel for one goal: the name and routine, a band with the progress, and the earlier
 * performance scroll together, while the action button and the close cross stay in place. Its one
 * piece of state is the figure being explained, which `Performance` sets and a press elsewhere on
 * the content clears. Everything else goes out through callbacks, so the panel neither closes
 * itself nor starts a measurement.
 */
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { PillButton } from '#/components/buttons/PillButton';
import { Icon } from '#/components/icons/Icon';
import { ScrollingContent } from '#/components/layout/ScrollingContent';
import { Pressable, Text, TouchableOpacity } from '#/components/Text';
import { testTag } from '#/components/testTag';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import type { TaskDetail } from '#/features/carePlan/tasksRecords';
import { t } from '#/i18n/translator';
import { CheckDisc } from './discs';
import { type Explained, Performance } from './Performance';
import { ProgressRing, shareDone } from './ProgressRing';

interface TaskDetailPopupProps {
  detail: TaskDetail;
  /**
   * Reached from the link under the title, which exercise goals don't have.
   */
  onSchedule: () => void;
  /**
   * Offered while a goal other than exercise is not completed.
   */
  onMeasure: () => void;
  /**
   * Takes the place of `onMeasure` once the goal is completed.
   */
  onMeasureAgain: () => void;
  /**
   * The one action of an exercise goal, completed or not.
   */
  onViewSteps: () => void;
  onClose: () => void;
}

/** One goal: what was agreed, how far the patient is, and how they did before. */
export function TaskDetailPopup({ detail, onClose, ...props }: TaskDetailPopupProps) {
  // On a window of 400 by 800 the panel is 384 wide and at most 760 high; longer content scrolls.
  const { width, height } = useWindowDimensions();
  const { f24 } = useFontStyle();
  // Kept here rather than in `Performance`, because the Pressable around the whole content has to
  // clear it too.
  const [explained, setExplained] = useState<Explained>(null);
  return (
    <View style={[styles.panel, { width: 0.96 * width, maxHeight: height - 40 }]}>
      <ScrollingContent contentContainerStyle={styles.end}>
        <Pressable accessible={false} onPress={() => setExplained(null)} style={styles.content}>
          <View style={styles.head}>
            <Text role="heading" style={[styles.title, f24]}>
              {t(detail.vitalSignName)}
            </Text>
            {detail.type === 'EXERCISE' ? (
              <WalkingGoal detail={detail} />
            ) : (
              <Routine detail={detail} onSchedule={props.onSchedule} />
            )}
          </View>
          <Progress detail={detail} />
          <View style={styles.body}>
            <Performance detail={detail} explained={explained} explain={setExplained} />
          </View>
        </Pressable>
      </ScrollingContent>
      <Action detail={detail} {...props} />
      <TouchableOpacity
        {...testTag('POPUP_CLOSE', t('Close'))}
        role="button"
        hitSlop={12}
        onPress={onClose}
        style={styles.close}
      >
        <Icon name="close" size={24} color="#B5B5B5" />
      </TouchableOpacity>
    </View>
  );
}

/**
 * The description is shown as it comes, whereas the title above goes through `t`. The icon grows
 * with the text, 4 larger than its font size, and its style gives it a quarter turn clockwise.
 */
function Routine({ detail, onSchedule }: Pick<TaskDetailPopupProps, 'detail' | 'onSchedule'>) {
  const { f16 } = useFontStyle();
  return (
    <>
      <Text style={[styles.grey, f16]}>{detail.routineDescription}</Text>
      <TouchableOpacity
        {...testTag('POPUP_SCHEDULE', t('Tap to see my schedule'))}
        role="button"
        hitSlop={8}
        onPress={onSchedule}
        style={styles.schedule}
      >
        <Icon name="point_up" size={f16.fontSize + 4} color={Colors.mainColor} style={styles.hand} />
        <Text style={[styles.link, f16]}>{t('Tap to see my schedule')}</Text>
      </TouchableOpacity>
    </>
  );
}

/**
 * The exercise form of the head: two lines of ready text and no link to a schedule.
 */
function WalkingGoal({ detail }: { detail: TaskDetail }) {
  const { f16 } = useFontStyle();
  return (
    <>
      <Text style={[styles.grey, f16]}>{`${t('Goal')}: ${detail.routineDescription}`}</Text>
      <Text style={[styles.grey, f16]}>{detail.routineSubDescription}</Text>
    </>
  );
}

/**
 * Three of five shows as "3/5", but nothing done shows a bare "0" without the total.
 */
function RingCentre({ type, completedCount, totalCount }: TaskDetail) {
  if (type === 'EXERCISE') return <Icon name="iconexercise_navy" size={30} color={Colors.mainColor} />;
  return <Text style={styles.count}>{completedCount > 0 ? `${completedCount}/${totalCount}` : '0'}</Text>;
}

/**
 * A completed goal gets a disc with a check instead of the ring, whatever its counts. The text
 * beside it is there in both cases.
 */
function Progress({ detail }: { detail: TaskDetail }) {
  const { f16 } = useFontStyle();
  const { type, completed, completedCount, totalCount, progressDescription } = detail;
  // Three of four gives 75%. It is worked out for each type but shown for exercise alone, and the
  // line break puts the description beneath it. With nothing done it says 0% although the ring
  // shows a sliver, because `shareDone` isn't used here.
  const share = `${t('Your progress is')} ${Math.round((completedCount / totalCount) * 100)}%.\n`;
  return (
    <View style={styles.progress}>
      {completed ? (
        <CheckDisc color={Colors.mainColor} />
      ) : (
        <ProgressRing filled={shareDone(detail)}>
          <RingCentre {...detail} />
        </ProgressRing>
      )}
      <Text style={[styles.progressText, f16]}>{(type === 'EXERCISE' ? share : '') + t(progressDescription)}</Text>
    </View>
  );
}

/**
 * What is left for the button after the panel keeps `onClose` for its cross and `onSchedule` for
 * the link in the head.
 */
type ActionProps = Omit<TaskDetailPopupProps, 'onClose' | 'onSchedule'>;

function Action({ detail, onMeasure, onMeasureAgain, onViewSteps }: ActionProps) {
  const { f20 } = useFontStyle();
  // `as const` keeps the tags as literal types, so the comparison with 'POPUP_CHECK_AGAIN' below
  // is checked by the compiler: a misspelt tag there won't build.
  const choices = {
    walking: { tag: 'EXERCISE_POPUP_VIEW_DETAILS', label: 'View Details', onPress: onViewSteps },
    done: { tag: 'POPUP_CHECK_AGAIN', label: 'Check Again', onPress: onMeasureAgain },
    open: { tag: 'POPUP_MEASURE_NOW', label: 'Measure Now', onPress: onMeasure },
  } as const;
  const choice = detail.completed ? 'done' : 'open';
  // The type is asked before completion, so a completed exercise goal still leads to its details
  // and doesn't offer another check.
  const { tag, label, onPress } = choices[detail.type === 'EXERCISE' ? 'walking' : choice];
  return (
    <PillButton
      {...testTag(tag)}
      compact
      size="f20"
      look={tag === 'POPUP_CHECK_AGAIN' ? 'outlined' : 'filled'}
      label={t(label)}
      onPress={onPress}
      style={[styles.action, { minHeight: 2 * f20.lineHeight }]}
    />
  );
}

/**
 * The cross takes 12 + 24 = 36 from the right edge, so the head's side padding of 40 keeps a long
 * title clear of it. In the progress band, the ring of 66 and the padding of 24 make 90; the
 * minimum of 102 therefore sets the height until the text needs more.
 */
const styles = StyleSheet.create({
  panel: { paddingBottom: 32, borderRadius: 8, backgroundColor: 'white' },
  content: { gap: 20, paddingTop: 28 },
  end: { paddingBottom: 12 },
  head: { alignItems: 'center', gap: 4, paddingHorizontal: 40 },
  title: { color: Colors.title, fontWeight: 'bold', textAlign: 'center' },
  grey: { color: Colors.secondaryText, textAlign: 'center' },
  schedule: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  hand: { transform: [{ rotate: '90deg' }] },
  link: { flexShrink: 1, color: Colors.mainColor },
  progress: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    minHeight: 102,
    paddingHorizontal: 24,
    paddingVertical: 12,
    backgroundColor: 'rgba(49,119,201,0.1)',
  },
  count: { color: Colors.mainColor, fontSize: 20, lineHeight: 28, fontWeight: 'bold' },
  progressText: { flex: 1, color: Colors.title },
  body: { paddingHorizontal: 20 },
  close: { position: 'absolute', top: 12, right: 12 },
  action: { minWidth: 230, marginTop: 8 },
});
