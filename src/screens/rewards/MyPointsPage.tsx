import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';
import { isDischarged } from '#/auth/careStatus';
import { dismissRewardIndicator } from '#/auth/rememberMeSlice';
import { PillButton } from '#/components/buttons/PillButton';
import { BottomSheet } from '#/components/dialogs/BottomSheet';
import { Icon } from '#/components/icons/Icon';
import { LoadingOverlay } from '#/components/loading/LoadingOverlay';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { initProgress, selectView } from '#/features/rewards/challengeSlice';
import { dismissHealthPointsPop, getPatientReward, loadMonthlyPoints } from '#/features/rewards/pointsSlice';
import { loadRedeemTemplatesList } from '#/features/rewards/redeemSlice';
import { dayKey } from '#/i18n/dates';
import { t } from '#/i18n/translator';
import type { ScreenProps } from '#/navigation/screenProps';
import { useAppDispatch, useAppState, useClock } from '#/store/useStore';
import { ChallengeList } from './ChallengeList';
import { RewardList } from './RewardList';

const ignore = () => {};

function EnrolledOnly() {
  const { f16 } = useFontStyle();
  return (
    <View style={styles.notice}>
      <Icon name="information-outline" size={28} color={Colors.mainColor} />
      <Text role="heading" style={[styles.text, f16]}>
        {t('Points are only available to use when you are enrolled')}
      </Text>
    </View>
  );
}

/** Where points are spent, and how they are earned. A discharged patient sees only what she has redeemed. */
export function MyPointsPage({ route }: ScreenProps<'MyPoints'>) {
  const dispatch = useAppDispatch();
  const viewType = useAppState((state) => state.challenge.viewType);
  const loading = useAppState(({ redeem }) => redeem.redeemList.loading || redeem.redeemTemplates.loading);
  const isShowHealthPointsPop = useAppState((state) => state.points.isShowHealthPointsPop);
  const isDischarge = useAppState(isDischarged);

  const begin = useEffectEvent(() => {
    if (route.params?.target === 'Store') dispatch(selectView('STORE'));
    dispatch(loadRedeemTemplatesList());
    // However the patient came here, the new rewards have been seen.
    dispatch(dismissRewardIndicator());
  });
  useEffect(() => begin(), []);

  const today = useClock(dayKey);
  const isConnected = useAppState((state) => state.netInfo.isConnected);
  // biome-ignore lint/correctness/useExhaustiveDependencies: again with the network, and on a new day.
  useEffect(() => {
    dispatch(getPatientReward());
    // The store is covered while it loads: not each time that a weak network comes back.
    dispatch(loadRedeemTemplatesList(false));
    dispatch(initProgress());
    dispatch(loadMonthlyPoints());
  }, [today, isConnected]);

  return (
    <LoadingOverlay loading={loading && viewType === 'STORE'} containerStyle={styles.page}>
      {viewType === 'ACTIVITY' && !isDischarge ? <ChallengeList /> : <RewardList onlyRedeemed={isDischarge} />}
      <BottomSheet
        visible={isShowHealthPointsPop}
        onClose={ignore}
        footer={<PillButton look="text" label={t('Got it')} onPress={() => dispatch(dismissHealthPointsPop())} />}
      >
        <EnrolledOnly />
      </BottomSheet>
    </LoadingOverlay>
  );
}

const styles = StyleSheet.create({
  page: { backgroundColor: Colors.background },
  notice: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 24,
    paddingTop: 28,
    paddingBottom: 8,
  },
  text: { flex: 1, color: Colors.text },
});
