// What the pages of all rewards share.
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { trackWithProperties } from '#/analytics/client';
import * as events from '#/analytics/events';
import type { RedeemRequest } from '#/api/redeemApi';
import { PillButton } from '#/components/buttons/PillButton';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { NoticePopupCard } from '#/components/dialogs/NoticePopupCard';
import { doRewardRedeem } from '#/features/rewards/redeemSlice';
import type { RewardItem } from '#/features/rewards/rewardItems';
import { fillMarkers } from '#/i18n/markers';
import { t } from '#/i18n/translator';
import { C_VALUE } from '#/lib/utilities';
import { useAppDispatch, useAppState } from '#/store/useStore';

type Reward = Partial<RewardItem>;

export const priceOf = ({ points }: Reward) => points ?? 9999;

export const rewardItemProperties = (reward: Reward, total?: number) => ({
  [events.PROPERTIES_ITEM_TYPE]: reward.category,
  [events.PROPERTIES_ITEM_ID]: reward.id,
  [events.PROPERTIES_ITEM_PARENT_ID]: reward.parentTemplateId,
  [events.PROPERTIES_ITEM_POINTS]: priceOf(reward),
  [events.PROPERTIES_ITEM_TITLE]: reward.title,
  [events.PROPERTIES_ITEM_REDEEM_STATUS]: reward.status,
  [events.PROPERTIES_ITEM_REMAINING]: reward.remaining ?? 0,
  [events.PROPERTIES_TOTAL_POINTS]: total ?? 0,
});

interface Redeeming {
  /** Of the redeem button. */
  event: string;
  shippingAddress?: RedeemRequest['shippingAddress'];
  /** The page's own conditions, beside enough points. */
  isPossible?: boolean;
}

/** A reward's redeem button, how its last press ended, and the cards that say so. */
export function useRedeem(reward: Reward, { event, shippingAddress, isPossible = true }: Redeeming) {
  const dispatch = useAppDispatch();
  const total = useAppState((state) => state.points.points);
  const submitting = useAppState((state) => state.redeem.rewardRedeemSubmitting);
  const [outcome, setOutcome] = useState<'success' | 'failure' | null>(null);
  const isFirstTap = useLeadingEdge(200);
  const properties = rewardItemProperties(reward, total);
  const { id, parentTemplateId } = reward;

  /** A press that is reported with the reward's properties. */
  const reported = (pressed: string, work: () => unknown) => () => {
    trackWithProperties(pressed, properties);
    work();
  };
  const callback = ({ error }: { error: string | null }) => setOutcome(error ? 'failure' : 'success');
  const forgetOutcome = () => setOutcome(null);

  return {
    submitting,
    outcome,
    forgetOutcome,
    properties,
    reported,
    button: (
      <PillButton
        label={fillMarkers(t('Redeem with xxx points'), { xxx: C_VALUE(priceOf(reward)) })}
        disabled={!isPossible || submitting || (total ?? 0) < priceOf(reward)}
        onPress={reported(
          event,
          () => id && isFirstTap() && dispatch(doRewardRedeem({ id, parentTemplateId, shippingAddress, callback })),
        )}
      />
    ),
    failureCard: (
      <NoticePopupCard
        error
        description={t('Something went wrong, please refresh and try again')}
        labelText={t('Refresh')}
        onPress={reported(events.CLICK_GOT_IT_ON_REDEEM_FAIL_POP, forgetOutcome)}
      />
    ),
    successCard: (description: string) => (
      <NoticePopupCard
        description={description}
        onPress={reported(events.CLICK_GOT_IT_ON_REDEEM_SUCCESS_POP, forgetOutcome)}
      />
    ),
  };
}

/** Stays under the scrolling content. */
export function Footer({ children }: { children: ReactNode }) {
  const { bottom } = useSafeAreaInsets();
  return <View style={[styles.footer, { paddingBottom: 16 + bottom }]}>{children}</View>;
}

const styles = StyleSheet.create({ footer: { paddingHorizontal: 20, paddingTop: 12 } });
