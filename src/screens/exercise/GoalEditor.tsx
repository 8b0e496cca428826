import { useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { track } from '#/analytics/client';
import * as events from '#/analytics/events';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { useTrailingEdge } from '#/components/buttons/useTrailingEdge';
import { PopupCard } from '#/components/dialogs/PopupCard';
import { Icon } from '#/components/icons/Icon';
import { useInput } from '#/components/inputs/useInput';
import { Text, TextInput, TouchableOpacity } from '#/components/Text';
import { testTag } from '#/components/testTag';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { fillMarkers } from '#/i18n/markers';
import { t } from '#/i18n/translator';
import { C_VALUE, INT_VALUE } from '#/lib/utilities';

const LEAST = 150;
const MOST = 99_999;
const STEP = 250;
const WITHOUT_GOAL = 1750;
const HINT_TIME = 5000;

export const stepsPerWeek = (quantity: number) =>
  fillMarkers(t('xx steps/week'), { xx: C_VALUE(Math.trunc(quantity)) });

interface RoundButtonProps {
  icon: string;
  label: string;
  isAtLimit: boolean;
  onPress: () => void;
}

const RoundButton = ({ icon, label, isAtLimit, onPress }: RoundButtonProps) => (
  <TouchableOpacity
    role="button"
    aria-label={t(label)}
    onPress={onPress}
    style={[styles.round, isAtLimit && styles.atLimit]}
  >
    <Icon name={icon} size={26} color={isAtLimit ? 'white' : Colors.mainColor} />
  </TouchableOpacity>
);

interface GoalEditorProps {
  /** Steps a day. */
  goal: ReturnType<typeof useInput<number>>;
  /** What its three buttons report. */
  reports?: Record<'minus' | 'plus' | 'info', string>;
}

function GoalEditor({ goal: [value, setValue, latest], reports }: GoalEditorProps) {
  const { f14, f16, f30 } = useFontStyle();
  const [showDetail, setShowDetail] = useState(false);
  const afterHintTime = useTrailingEdge(HINT_TIME);
  const isFirstTap = useLeadingEdge(100);
  const change = (steps: number) => setValue(Math.min(MOST, Math.max(LEAST, steps)));

  const press = (button: 'minus' | 'plus' | 'info') => () => {
    if (!isFirstTap(button)) return;
    if (reports) track(reports[button]);
    setShowDetail(button === 'info');
    if (button === 'info') afterHintTime(() => setShowDetail(false));
    else change(latest() + (button === 'plus' ? STEP : -STEP));
  };

  return (
    <>
      <View style={styles.row}>
        <RoundButton icon="minus" label="Decrease" isAtLimit={value === LEAST} onPress={press('minus')} />
        <TextInput
          {...testTag('EXERCISE_ENTER_GOAL', t('steps/day'))}
          keyboardType="number-pad"
          returnKeyType="done"
          autoCapitalize="none"
          value={C_VALUE(value)}
          onChangeText={(text) => change(Number(INT_VALUE(text)))}
          onEndEditing={Keyboard.dismiss}
          style={[styles.field, f30]}
        />
        <RoundButton icon="plus" label="Increase" isAtLimit={value === MOST} onPress={press('plus')} />
      </View>
      <TouchableOpacity
        role="button"
        aria-expanded={showDetail}
        hitSlop={10}
        onPress={press('info')}
        style={styles.unit}
      >
        <Text style={[styles.text, f16]}>{t('steps/day')}</Text>
        <Icon name="information-outline" size={18} color={Colors.secondaryText} />
      </TouchableOpacity>
      {showDetail && (
        <View style={styles.bubble}>
          <View style={styles.pointer} />
          <Text style={[styles.hint, f14]}>{t('You can change steps by entering a number or tapping')}</Text>
        </View>
      )}
      <Text style={[styles.weekly, f16]}>{`(${stepsPerWeek(7 * value)})`}</Text>
      <Text style={[styles.text, f14]}>{t('Recommend at least 150 mins')}</Text>
    </>
  );
}

interface GoalCardProps {
  /** Steps a day. */
  currentValue: number;
  submitExerciseGoal: (value: number) => void;
  discardExerciseGoal: () => void;
}

/** The enrolment's second step. */
export function WalkingGoalStepCard(props: GoalCardProps & { busy: boolean }) {
  const goal = useInput(props.currentValue || WITHOUT_GOAL);
  const [, , latest] = goal;
  return (
    <PopupCard
      title={`${t('Step 2')}\n${t('Set your walking goal')}`}
      buttons={[{ label: t('Next'), busy: props.busy, onPress: () => props.submitExerciseGoal(latest()) }]}
      onClose={props.discardExerciseGoal}
    >
      <GoalEditor goal={goal} />
    </PopupCard>
  );
}

const GOAL_PAGE_EVENTS = {
  minus: events.CLICK_MINUS_ON_EXERCISE_GOAL_PAGE,
  plus: events.CLICK_PLUS_ON_EXERCISE_GOAL_PAGE,
  info: events.CLICK_INFO_ON_EXERCISE_GOAL_PAGE,
};

export function GoalChangeCard(props: GoalCardProps) {
  const goal = useInput(props.currentValue || WITHOUT_GOAL);
  const [, , latest] = goal;
  return (
    <PopupCard
      title={t('Goal Change')}
      buttons={[
        { label: t('Save'), onPress: () => props.submitExerciseGoal(latest()) },
        { label: t('Discard'), look: 'outlined', onPress: props.discardExerciseGoal },
      ]}
    >
      <GoalEditor goal={goal} reports={GOAL_PAGE_EVENTS} />
    </PopupCard>
  );
}

const styles = StyleSheet.create({
  row: { alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center', gap: 10 },
  round: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 50,
    height: 50,
    borderRadius: 25,
    backgroundColor: Colors.tint,
  },
  atLimit: { backgroundColor: Colors.disabledColor },
  field: {
    flex: 1,
    minWidth: 0,
    paddingVertical: 4,
    borderBottomWidth: 1,
    borderColor: Colors.faint,
    color: Colors.text,
    fontWeight: 'bold',
    textAlign: 'center',
  },
  unit: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  text: { color: Colors.secondaryText, textAlign: 'center' },
  weekly: { color: Colors.mainColor, textAlign: 'center' },
  bubble: { alignSelf: 'stretch', padding: 12, borderRadius: 8, backgroundColor: Colors.text },
  pointer: {
    position: 'absolute',
    top: -5,
    alignSelf: 'center',
    width: 12,
    height: 12,
    backgroundColor: Colors.text,
    transform: [{ rotate: '45deg' }],
  },
  hint: { color: 'white' },
});
