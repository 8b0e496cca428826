import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { tracked } from '#/analytics/client';
import { CLICK_ACTIVITY_ON_MY_POINTS_PAGE, CLICK_STORE_ON_MY_POINTS_PAGE } from '#/analytics/events';
import { isDischarged } from '#/auth/careStatus';
import { Icon } from '#/components/icons/Icon';
import { Text, TouchableOpacity } from '#/components/Text';
import { fitText } from '#/components/theme/fitText';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { selectView } from '#/features/rewards/challengeSlice';
import { showHealthPointsPop } from '#/features/rewards/pointsSlice';
import { t } from '#/i18n/translator';
import { C_VALUE } from '#/lib/utilities';
import { useAppDispatch, useAppState } from '#/store/useStore';

const TABS = [
  { key: 'STORE', label: 'Rewards', event: CLICK_STORE_ON_MY_POINTS_PAGE },
  { key: 'ACTIVITY', label: 'Earn Points', event: CLICK_ACTIVITY_ON_MY_POINTS_PAGE },
] as const;

function MyPointsTabSwitch() {
  const dispatch = useAppDispatch();
  const viewType = useAppState((state) => state.challenge.viewType);
  const { width } = useWindowDimensions();
  const font = fitText([TABS.map(({ label }) => t(label)).join('')], useFontStyle().f16, width - 48);
  return (
    <View role="tablist" style={styles.tabs}>
      {TABS.map(({ key, label, event }) => (
        <TouchableOpacity
          key={key}
          role="tab"
          aria-selected={key === viewType}
          onPress={tracked(event, () => dispatch(selectView(key)))}
          style={[styles.tab, key === viewType && styles.chosenTab]}
        >
          <Text style={[styles.white, font, key === viewType && styles.bold]}>{t(label)}</Text>
        </TouchableOpacity>
      ))}
    </View>
  );
}

/** Under the title of the rewards: the patient's points, and the page's two tabs. */
export function MyPointsHeader() {
  const dispatch = useAppDispatch();
  const points = useAppState((state) => state.points.points);
  const isDischarge = useAppState(isDischarged);
  const { f14, f50 } = useFontStyle();
  const icon = <Icon name="information-outline" size={18} color="white" />;
  return (
    <View style={styles.extension}>
      <Text testID="points-total" style={[styles.white, styles.bold, f50, isDischarge && styles.frozen]}>
        {C_VALUE(points ?? 0)}
      </Text>
      {isDischarge ? (
        <View style={[styles.line, styles.notice]}>
          {icon}
          <Text style={[styles.white, f14]}>{t('Your account has been frozen since you were discharged')}</Text>
        </View>
      ) : (
        <>
          <TouchableOpacity
            role="button"
            hitSlop={8}
            onPress={() => dispatch(showHealthPointsPop())}
            style={styles.line}
          >
            <Text style={[styles.white, f14]}>{t('Health Points')}</Text>
            {icon}
          </TouchableOpacity>
          <MyPointsTabSwitch />
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  extension: { minHeight: 130, alignItems: 'center', justifyContent: 'center' },
  white: { flexShrink: 1, color: 'white' },
  bold: { fontWeight: 'bold' },
  frozen: { opacity: 0.67 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  notice: { paddingHorizontal: 24, paddingVertical: 12 },
  tabs: { alignSelf: 'stretch', flexDirection: 'row', justifyContent: 'space-evenly', marginTop: 4 },
  tab: { minHeight: 44, justifyContent: 'center', borderBottomWidth: 5, borderColor: 'transparent' },
  chosenTab: { borderColor: 'white' },
});
