import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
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
import { SETTINGS_GROUPS } from './settingsMenu';

/** The introduction that begins on this page: its text, and how far down it stands. */
function firstStep(onboarding: AppOnboardingState): { text: string; top: number } | null {
  const { showLanguageIntroduction, showUnitIntroduction } = onboarding;
  if (showLanguageIntroduction && onboarding.languageIntroductionStatus === 0) return { text: 'Language_1', top: 170 };
  if (showUnitIntroduction && onboarding.unitIntroductionStatus === 0) return { text: 'Unit_preference_1', top: 200 };
  const showsDevices =
    (onboarding.showAddDeviceIntroduction && onboarding.addDeviceIntroductionStatus === 0) ||
    (onboarding.showRemoveDeviceIntroduction && onboarding.removeDeviceIntroductionStatus === 0);
  return showsDevices ? { text: 'Add_device_2', top: 30 } : null;
}

/** The profile tab. */
export function PatientSettingsScreen() {
  const list = useRef<ScrollView>(null);
  const isDischarge = useAppState(isDischarged);
  const isCramped = useIsCramped();
  const introduction = firstStep(useAppState((state) => state.appOnboarding));
  const scrollToTop = () => list.current?.scrollTo({ y: 0, animated: true });
  // A browser doesn't scroll the list while another page covers it, and lays it out anew when that has gone.
  const onLayout = () => introduction && scrollToTop();
  return (
    <View style={styles.page}>
      {isDischarge && !isCramped && <DischargeNotice />}
      <View style={styles.page}>
        <ScrollView ref={list} onLayout={onLayout} contentContainerStyle={styles.content}>
          {/* Above the list it would leave the rows no room. */}
          {isDischarge && isCramped && <DischargeNotice />}
          <ProfileCard />
          {SETTINGS_GROUPS.map((rows, index) => (
            <View key={rows[0].text} style={index > 0 && styles.group}>
              {rows.map((row) => (
                <SettingsMenuRow key={row.text} row={row} scrollToTop={scrollToTop} />
              ))}
            </View>
          ))}
        </ScrollView>
        {introduction && <CoachMark {...introduction} />}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  content: { paddingBottom: 24 },
  group: { marginTop: 12 },
});
