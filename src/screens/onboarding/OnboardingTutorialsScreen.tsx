/*
 * Lists the app's tutorials in titled sections, each row with a button that starts one.
 * useSections builds the rows from the store, leaving out what the patient's vital groups or
 * features don't support, and the screen only draws them. A row starts in one of two ways: a tour
 * opens a route over the home tab, while the others first dispatch an introduction action and then
 * open the place it belongs to. That order matters, as the place opened should find the
 * introduction already in the store.
 */
import { StyleSheet, View } from 'react-native';
import { trackWithProperties } from '#/analytics/client';
import { CLICK_START_ON_ONBOARDING_TUTORIAL_PAGE, PROPERTIES_TUTORIAL_TYPE } from '#/analytics/events';
import { PillButton } from '#/components/buttons/PillButton';
import { FittedText } from '#/components/FittedText';
import { ScrollView } from '#/components/ScrollView';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import * as onboarding from '#/features/onboarding/appOnboardingSlice';
import { t } from '#/i18n/translator';
import { nextTurn } from '#/lib/nextTurn';
import { measureWithDevice, selectVitalGroup } from '#/measurement/form/measureFormSlice';
import { goBack, navigate } from '#/navigation/navService';
import { openCamera } from '#/navigation/openCamera';
import type { ScreenProps } from '#/navigation/screenProps';
import type { PlainAction } from '#/store/store';
import { useAppDispatch, useAppState } from '#/store/useStore';

/**
 * One row of the list. The label is translated when drawn and serves as the row's key, so it has
 * to be unique within its section.
 */
interface Tutorial {
  /** Key of a text. */
  label: string;
  start: () => void;
}

/**
 * The names must equal those of the supported vital groups, because a row is kept only if its
 * group is found by name. The order here is the order of the rows.
 */
const MEASURING = [
  { name: 'BG', label: 'Measuring Blood Sugar', introduce: onboarding.startBGIntroduction },
  { name: 'BP', label: 'Measuring Blood Pressure', introduce: onboarding.startBPIntroduction },
  { name: 'HS', label: 'Measuring Weight', introduce: onboarding.startHSIntroduction },
];

/**
 * Each key is both the row's label and the text to translate, and the rows follow the order of the
 * keys.
 */
const SETTINGS = {
  Language: onboarding.startLanguageIntroduction,
  'Unit Preference': onboarding.startUnitIntroduction,
  'Add Devices': onboarding.startAddDeviceIntroduction,
  'Remove Devices': onboarding.startRemoveDeviceIntroduction,
};

/** A tour lies over the home tab, so that it ends there. */
const tour = (label: string, type: string, route: 'OnBoardingTutorial' | 'ExerciseOnBoardingTutorial'): Tutorial => ({
  label,
  start() {
    trackWithProperties(CLICK_START_ON_ONBOARDING_TUTORIAL_PAGE, { [PROPERTIES_TUTORIAL_TYPE]: type });
    // Going home first puts the home tab beneath the tour. With the second call alone, the tour
    // would lie over this list.
    navigate('Home');
    navigate(route);
  },
});

/**
 * scrollToTop comes from the route's parameters and may be missing. It is used for the settings
 * rows only.
 */
function useSections(scrollToTop?: () => void): { title: string; rows: Tutorial[] }[] {
  const dispatch = useAppDispatch();
  const featureEnabled = useAppState((state) => state.exercise.featureEnabled);
  const supportedVitalGroups = useAppState((state) => state.measurements.supportedVitalGroups);

  // Pairs an introduction with the step that opens its place. The action is created on the press,
  // not while the list is built.
  const tutorial = (label: string, introduce: () => PlainAction, open: () => void): Tutorial => ({
    label,
    start() {
      dispatch(introduce());
      open();
    },
  });
  // Gives a handler that closes this list before it goes on, so the way back from the Timer, for
  // example, doesn't lead here again. Without a next step it just goes back.
  const afterLeaving = (goOn?: () => void) => () => {
    goBack();
    goOn?.();
  };
  // flatMap drops a group that isn't supported, since an empty array adds no row. With only BP
  // supported, one row remains.
  const measuring = MEASURING.flatMap(({ name, label, introduce }) => {
    const group = supportedVitalGroups.find((each) => each.name === name);
    if (!group) return [];
    return tutorial(label, introduce, () => {
      // The group is selected first, and measuring is left to nextTurn, so that it begins with the
      // selection already made.
      dispatch(selectVitalGroup(group));
      nextTurn(() => dispatch(measureWithDevice(group.name)));
    });
  });

  // The filter at the end removes a section without rows, so no heading stands alone: with none of
  // the three groups supported, "Vitals Measurement" goes. The first section has an empty title
  // and is drawn without a heading. Titles are also the keys of the sections, so no two may be
  // equal.
  return [
    {
      title: '',
      rows: [
        tutorial(
          'Program Overview',
          onboarding.resetCompletedItems,
          afterLeaving(() => navigate('OnboardingPage')),
        ),
      ],
    },
    { title: 'Goal Tracking', rows: [tour('Goal tracking of vital signs', 'VITALS', 'OnBoardingTutorial')] },
    { title: 'Vitals Measurement', rows: measuring },
    {
      title: 'Supported functions',
      rows: [
        ...(featureEnabled ? [tour('Exercise', 'EXERCISE', 'ExerciseOnBoardingTutorial')] : []),
        tutorial('Food Diary', onboarding.startFoodDiaryIntroduction, () => void openCamera('TakeFoodPhoto')),
        tutorial(
          'Timer',
          onboarding.startTimerIntroduction,
          afterLeaving(() => navigate('Timer')),
        ),
      ],
    },
    {
      title: 'App settings',
      rows: Object.entries(SETTINGS).map(([label, introduce]) => tutorial(label, introduce, afterLeaving(scrollToTop))),
    },
  ].filter(({ rows }) => rows.length > 0);
}

/** Everything that the app explains, to be seen again. */
export function OnboardingTutorialsScreen({ route }: ScreenProps<'OnboardingTutorials'>) {
  const { f16 } = useFontStyle();
  const sections = useSections(route.params?.scrollToTop);
  // Every button carries the same visible text, so its accessible name adds the tutorial's label
  // to tell the rows apart.
  return (
    <ScrollView style={styles.page} contentContainerStyle={styles.content}>
      {sections.map(({ title, rows }) => (
        <View key={title} style={styles.section}>
          {title ? (
            <Text role="heading" style={[styles.title, f16]}>
              {t(title)}
            </Text>
          ) : null}
          <View style={styles.rows}>
            {rows.map(({ label, start }) => (
              <View key={label} style={styles.row}>
                <FittedText font={f16} style={styles.label}>
                  {t(label)}
                </FittedText>
                <PillButton
                  compact
                  look="outlined"
                  size="f16"
                  label={t('Start tutorial')}
                  aria-label={`${t('Start tutorial')}: ${t(label)}`}
                  onPress={start}
                  style={styles.start}
                />
              </View>
            ))}
          </View>
        </View>
      ))}
    </ScrollView>
  );
}

/**
 * The gap of 1 between white rows lets the page's background through as a dividing line, and the
 * hidden overflow clips the outer rows to the rounded corners.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  content: { gap: 20, padding: 16, paddingBottom: 48 },
  section: { gap: 8 },
  title: { color: Colors.secondaryText },
  rows: { gap: 1, overflow: 'hidden', borderRadius: 12 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    paddingVertical: 10,
    backgroundColor: 'white',
  },
  label: { flex: 1, alignSelf: 'center', color: Colors.title, fontWeight: 'bold' },
  start: { maxWidth: '50%', paddingHorizontal: 16 },
});
