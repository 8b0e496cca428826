import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { track } from '#/analytics/client';
import { PULL_TO_REFRESH_ON_CARE_PLAN_PAGE } from '#/analytics/events';
import { BUBBLE_COLOR } from '#/components/hints/bubble';
import { TutorialTipBox } from '#/components/hints/TutorialTipBox';
import { ScreenInformation } from '#/components/ScreenInformation';
import { ScrollView } from '#/components/ScrollView';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { loadPrograms } from '#/features/carePlan/carePlanSlice';
import { getRoutineDescription } from '#/features/carePlan/goalTexts';
import { setShowVitalGoalScrollIntroduction } from '#/features/onboarding/appOnboardingSlice';
import { t } from '#/i18n/translator';
import { useAppDispatch, useAppState } from '#/store/useStore';
import type { ReadingGroupName } from '#/vitals/measurementRecord';
import { GoalList, GoalSection } from './GoalList';
import { ScheduleGrid } from './ScheduleGrid';

const TITLES = { BG: 'Blood Sugar', BP: 'Blood Pressure', HS: 'Weight', PO: 'Blood Oxygen', TM: 'Temperature' };
const GROUPS = Object.keys(TITLES) as ReadingGroupName[];

const OPENING_DELAY = 500;
/** A section counts as the one in view until this much of it has left the top. */
const LEAVING_SHARE = 0.4;

type Lengths = { [G in ReadingGroupName]?: number };

/** Where a section begins. One that isn't shown has no height. */
const topOf = (group: ReadingGroupName, heights: Lengths) =>
  GROUPS.slice(0, GROUPS.indexOf(group)).reduce((sum, before) => sum + (heights[before] ?? 0), 0);

function Routine({ group }: { group: ReadingGroupName }) {
  const task = useAppState((state) => state.tasks.programTasks[group][0]);
  const entry = task?.schedule?.[0];
  return entry ? <Text style={styles.routine}>{getRoutineDescription(task.repeat, entry.target ?? 0)}</Text> : null;
}

const SwipeTip = () => (
  <View style={styles.tip}>
    <View style={styles.pointer} />
    <TutorialTipBox imageName="swipe_left" content={t('Swipe and tap to see different goals')} style={styles.tipBox} />
  </View>
);

/** How often each vital is to be measured. It opens at the vital that the patient came from. */
export function ScheduleVitalsTab({ fromScreen }: { fromScreen?: string }) {
  const dispatch = useAppDispatch();
  const supported = useAppState((state) => state.measurements.supportedVitalGroups);
  const showsTip = useAppState((state) => state.appOnboarding.showVitalGoalScrollIntroduction);
  const groups = GROUPS.filter((group) => supported.some(({ name }) => name === group));
  const [selected, setSelected] = useState<string | undefined>(supported[0]?.name);
  const [heights, setHeights] = useState<Lengths>({});
  const list = useRef<ScrollView>(null);
  const buttons = useRef<ScrollView>(null);
  const buttonPlaces = useRef(new Map<string, number>());

  const scrollTo = (group: ReadingGroupName) =>
    list.current?.scrollTo({ x: 0, y: topOf(group, heights), animated: true });
  const showOpeningGroup = useEffectEvent(() => {
    const group = GROUPS.find((name) => name === fromScreen);
    if (group && topOf(group, heights) > 0) scrollTo(group);
  });
  useEffect(() => {
    const timer = setTimeout(() => showOpeningGroup(), OPENING_DELAY);
    return () => clearTimeout(timer);
  }, []);

  const closeTip = () => {
    if (showsTip) dispatch(setShowVitalGoalScrollIntroduction(false));
  };
  const choose = (group: ReadingGroupName) => {
    if (group === selected) return;
    closeTip();
    setSelected(group);
    scrollTo(group);
  };
  const followScroll = (offset: number) => {
    const inView = groups.find((group) => offset <= topOf(group, heights) + LEAVING_SHARE * (heights[group] ?? 0));
    if (!inView) return;
    setSelected(inView);
    buttons.current?.scrollTo({ x: (buttonPlaces.current.get(inView) ?? 0) - ROW_SIDE, animated: true });
  };
  const refresh = () => {
    track(PULL_TO_REFRESH_ON_CARE_PLAN_PAGE);
    dispatch(loadPrograms(true));
  };

  return (
    <View style={styles.tab}>
      {groups.length > 1 && (
        <ScrollView
          ref={buttons}
          horizontal
          role="tablist"
          scrollEventThrottle={40}
          onScroll={closeTip}
          style={styles.buttons}
          contentContainerStyle={styles.buttonRow}
        >
          {groups.map((group) => (
            <TouchableOpacity
              key={group}
              role="tab"
              aria-selected={group === selected}
              onLayout={({ nativeEvent }) => buttonPlaces.current.set(group, nativeEvent.layout.x)}
              onPress={() => choose(group)}
              style={[styles.button, group === selected && styles.chosen]}
            >
              <Text style={[styles.label, group === selected && styles.chosenLabel]}>{t(TITLES[group])}</Text>
            </TouchableOpacity>
          ))}
        </ScrollView>
      )}
      <GoalList
        list={list}
        lastHeight={heights[groups[groups.length - 1]]}
        onRefresh={refresh}
        onScroll={closeTip}
        onRest={followScroll}
        information={
          <ScreenInformation
            icon={{ name: 'BP-outline', size: 24 }}
            title={t("What's your vitals goals?")}
            content={t('vitals_goal_explanation')}
          />
        }
      >
        {groups.map((group) => (
          <GoalSection
            key={group}
            title={t(TITLES[group])}
            onHeight={(height) => setHeights((known) => ({ ...known, [group]: height }))}
          >
            {group === 'BG' ? <ScheduleGrid /> : <Routine group={group} />}
          </GoalSection>
        ))}
      </GoalList>
      {showsTip && groups.length > 1 && <SwipeTip />}
    </View>
  );
}

const ROW_SIDE = 12;

const styles = StyleSheet.create({
  tab: { flex: 1 },
  buttons: { flexGrow: 0, borderBottomWidth: 1, borderColor: Colors.divider },
  buttonRow: { gap: 10, padding: ROW_SIDE },
  button: {
    justifyContent: 'center',
    height: 40,
    paddingHorizontal: 16,
    borderWidth: 1,
    borderRadius: 20,
    borderColor: Colors.mainColor,
  },
  chosen: { backgroundColor: Colors.mainColor },
  label: { color: Colors.mainColor, fontSize: 16 },
  chosenLabel: { color: 'white' },
  routine: { color: Colors.text, fontSize: 24, lineHeight: 32, fontWeight: 'bold' },
  tip: {
    position: 'absolute',
    top: ROW_SIDE + 40 + 19,
    right: 30,
    width: 262,
    alignItems: 'center',
    pointerEvents: 'none',
  },
  pointer: { borderWidth: 10, borderTopWidth: 0, borderColor: 'transparent', borderBottomColor: BUBBLE_COLOR },
  tipBox: { alignSelf: 'stretch', borderRadius: 16 },
});
