/*
 * Announces new rewards over the home page, with the gift button redrawn at the place the page
 * gives it. The press handlers go through the analytics wrapper and then act on the store. No open
 * flag is kept here, so the pop-up leaves once the store says it is no longer due.
 */
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { tracked } from '#/analytics/client';
import * as events from '#/analytics/events';
import { dismissRewardIndicator, dismissRewardPromotion } from '#/auth/rememberMeSlice';
import { PopupCard } from '#/components/dialogs/PopupCard';
import { Illustration } from '#/components/illustrations/Illustration';
import { Colors } from '#/components/theme/theme';
import { t } from '#/i18n/translator';
import { GiftComponent } from '#/screens/rewards/GiftComponent';
import { openStore } from '#/screens/rewards/openStore';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { giftPlace, isCustomized } from '../homeSections';

const TEAL = '#00C8BC';

/** Points at the home page's gift button, which it draws again above the backdrop. */
export function RewardsPromotionPop() {
  const dispatch = useAppDispatch();
  // The place depends on whether the home page is customized and on the top inset, so the drawn
  // gift has to get the same two inputs as the layout it copies.
  const place = giftPlace(useAppState(isCustomized), useSafeAreaInsets().top);
  const check = tracked(events.CLICK_CHECK_ON_REWARDS_PROMOTION, () => {
    openStore();
    // Unlike the other two ways out, checking the rewards clears the indicator and not the
    // promotion.
    dispatch(dismissRewardIndicator());
  });
  // The argument tells the two refusals apart: true comes from the button that asks for no more
  // showings, false from the cross.
  const never = tracked(events.CLICK_DO_NOT_SHOW_AGAIN_ON_REWARDS_PROMOTION, () =>
    dispatch(dismissRewardPromotion(true)),
  );
  return (
    <View style={styles.window}>
      <View style={place}>
        <GiftComponent />
      </View>
      <View style={styles.above} />
      <PopupCard
        picture={<Illustration name="icon_gifts_promotion.png" width={110} height={110} />}
        title={t('New Rewards Available')}
        text={t('Tap to check them out!')}
        textStyle={styles.text}
        buttons={[
          { label: t('Check new rewards'), color: 'white', labelStyle: styles.text, onPress: check },
          { label: t('Don’t show me again'), color: Colors.text, onPress: never },
        ]}
        onClose={tracked(events.CLICK_CLOSE_ON_REWARDS_PROMOTION, () => dispatch(dismissRewardPromotion(false)))}
        crossColor={Colors.text}
        style={styles.card}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  window: { position: 'absolute', inset: 0, alignItems: 'center', padding: 16 },
  // The card stands under the gift as far as it can show whole there.
  above: { height: 264, flexShrink: 1 },
  card: { width: '100%', maxHeight: '100%', paddingTop: 24, borderRadius: 12, backgroundColor: TEAL },
  // White would hardly stand out from the teal.
  text: { color: Colors.text },
});
