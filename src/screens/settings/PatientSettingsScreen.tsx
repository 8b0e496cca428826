import { useRef } from 'react';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';
import { isDischarged } from '#/auth/careStatus';
import { CoachMark } from '#/components/hints/CoachMark';
import { ScrollView } from '#/components/ScrollView';
import { Colors } from '#/components/theme/theme';
import { useIsCramped } from '#/components/theme/useIsCramped';
import type { AppOnboardingState } from '#/features/onboarding/appOnboardingSlice';
import { useAppState } from '#/store/useStore';
import { DischargeNotice } from './DischargeNotice';
import { ProfileCard } from './ProfileCard';
import { SettingsMenuRow } from './SettingsMenuRow';
import { SETTINGS_GROUPS, type SettingsRow } from './settingsMenu';

/** The introduction that begins on this page: its text, and the row that it asks the patient to tap. */
function firstStep(onboarding: AppOnboardingState) {
  const { showLanguageIntroduction, showUnitIntroduction } = onboarding;
  if (showLanguageIntroduction && onboarding.languageIntroductionStatus === 0)
    return { text: 'Language_1', row: 'Languages' };
  if (showUnitIntroduction && onboarding.unitIntroductionStatus === 0)
    return { text: 'Unit_preference_1', row: 'Unit Preferences' };
  const showsDevices =
    (onboarding.showAddDeviceIntroduction && onboarding.addDeviceIntroductionStatus === 0) ||
    (onboarding.showRemoveDeviceIntroduction && onboarding.removeDeviceIntroductionStatus === 0);
  return showsDevices ? { text: 'Add_device_2', row: 'My Devices' } : null;
}

const ROOM_BELOW = 16;

/** The profile tab. */
export function PatientSettingsScreen() {
  const list = useRef<ScrollView>(null);
  const content = useRef<View>(null);
  const introduced = useRef<View>(null);
  const height = useRef(0);
  const isDischarge = useAppState(isDischarged);
  const isCramped = useIsCramped();
  const introduction = firstStep(useAppState((state) => state.appOnboarding));
  const scrollToTop = () => list.current?.scrollTo({ y: 0, animated: true });

  /** As far down as the row and its mark need. A page that was covered is laid out anew, and scrolls only then. */
  const scrollToIntroduced = () => {
    if (!content.current) return;
    introduced.current?.measureLayout(content.current, (_x, top, _width, ownHeight) => {
      const y = Math.min(top, top + ownHeight + ROOM_BELOW - height.current);
      list.current?.scrollTo({ y: Math.max(0, y), animated: true });
    });
  };
  const onLayout = ({ nativeEvent }: LayoutChangeEvent) => {
    height.current = nativeEvent.layout.height;
    scrollToIntroduced();
  };

  const rowOf = (row: SettingsRow) => {
    const isIntroduced = introduction?.row === row.text;
    return (
      <View
        key={row.text}
        ref={isIntroduced ? introduced : undefined}
        onLayout={isIntroduced ? scrollToIntroduced : undefined}
      >
        {isIntroduced && (
          <View style={styles.mark}>
            <CoachMark text={introduction.text} />
          </View>
        )}
        <SettingsMenuRow row={row} scrollToTop={scrollToTop} />
      </View>
    );
  };

  return (
    <View style={styles.page}>
      {isDischarge && !isCramped && <DischargeNotice />}
      <ScrollView ref={list} onLayout={onLayout} contentContainerStyle={styles.content}>
        <View ref={content}>
          {/* Above the list it would leave the rows no room. */}
          {isDischarge && isCramped && <DischargeNotice />}
          <ProfileCard />
          {SETTINGS_GROUPS.map((rows, index) => (
            <View key={rows[0].text} style={index > 0 && styles.group}>
              {rows.map(rowOf)}
            </View>
          ))}
        </View>
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  content: { paddingBottom: 24 },
  group: { marginTop: 12 },
  mark: { marginHorizontal: 20, marginTop: 8 },
});
