import { useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { tracked } from '#/analytics/client';
import { CLICK_GIFTS_ICON_ON_HOME_PAGE } from '#/analytics/events';
import { dismissRewardIndicator } from '#/auth/rememberMeSlice';
import { useIsSeen } from '#/components/dialogs/useIsSeen';
import { RedDotIndicator } from '#/components/hints/RedDotIndicator';
import { Illustration } from '#/components/illustrations/Illustration';
import { TouchableOpacity } from '#/components/Text';
import { t } from '#/i18n/translator';
import { isBrowser } from '#/platform/os';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { openStore } from './openStore';

const REST = 2400;

function ShakingGift() {
  const [swing] = useState(() => new Animated.Value(0));
  const isSeen = useIsSeen();
  useEffect(() => {
    if (!isSeen) return;
    const shake = () =>
      Animated.sequence(
        [1, -1, 1, 0].map((toValue) =>
          Animated.timing(swing, { toValue, duration: 90, useNativeDriver: !isBrowser(), isInteraction: false }),
        ),
      ).start();
    const timer = setInterval(shake, REST);
    return () => clearInterval(timer);
  }, [swing, isSeen]);
  const rotate = swing.interpolate({ inputRange: [-1, 1], outputRange: ['-14deg', '14deg'] });
  return (
    <Animated.View style={{ transform: [{ rotate }] }}>
      <Illustration name="reward_gifts_home.png" width={24} height={24} />
    </Animated.View>
  );
}

/** The home tab's way to the rewards. It shakes while there are new ones. */
export function GiftComponent() {
  const dispatch = useAppDispatch();
  const showRewardIndicator = useAppState((state) => state.rememberMe.showRewardIndicator !== false);
  const open = tracked(CLICK_GIFTS_ICON_ON_HOME_PAGE, () => {
    openStore();
    dispatch(dismissRewardIndicator());
  });
  return (
    <TouchableOpacity role="button" aria-label={t('My Rewards')} hitSlop={8} onPress={open} style={styles.pill}>
      {showRewardIndicator ? <ShakingGift /> : <Illustration name="reward_gifts_home.png" width={20} height={20} />}
      <View style={styles.dot}>
        <RedDotIndicator show={showRewardIndicator} />
      </View>
    </TouchableOpacity>
  );
}

const styles = StyleSheet.create({
  pill: {
    minWidth: 66,
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 15,
    backgroundColor: 'white',
  },
  dot: { position: 'absolute', top: -2, right: 0 },
});
