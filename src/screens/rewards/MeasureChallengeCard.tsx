import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { tracked } from '#/analytics/client';
import * as events from '#/analytics/events';
import { CloseButton } from '#/components/buttons/CloseButton';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { PopupCard } from '#/components/dialogs/PopupCard';
import { useDialogTurn } from '#/components/dialogs/useDialogTurn';
import { Icon } from '#/components/icons/Icon';
import { Illustration } from '#/components/illustrations/Illustration';
import { Card } from '#/components/layout/Card';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { useIsCramped } from '#/components/theme/useIsCramped';
import { BONUSES, CHALLENGE_DAYS, DAYS_TO_A_BONUS, daysMeasured } from '#/features/rewards/challengeRules';
import { removeFromHomepage } from '#/features/rewards/challengeSlice';
import { monthlyPointsListSelector } from '#/features/rewards/pointsSlice';
import { dayjs } from '#/i18n/dates';
import { fillMarkers } from '#/i18n/markers';
import { t } from '#/i18n/translator';
import type { AppState } from '#/store/store';
import { useAppDispatch, useAppState, useClock } from '#/store/useStore';
import { openStore } from './openStore';

const GOLD = '#F2C81A';
const ORANGE = '#EF973B';
const CROWN = 'new_graphic_icon_crown.png';

/** A stretch of four days for each of the month's bonuses. */
export function ChallengeProgressBar({ monthlyMeasurementDays }: { monthlyMeasurementDays: number }) {
  const { f12 } = useFontStyle();
  return (
    <View role="img" aria-label={`${monthlyMeasurementDays}/${CHALLENGE_DAYS}`} style={styles.bar}>
      {BONUSES.map(({ days }, index) => {
        const share = Math.min(1, Math.max(0, monthlyMeasurementDays / DAYS_TO_A_BONUS - index));
        return (
          <View key={days} style={styles.stretch}>
            <View style={styles.track}>
              <View style={[styles.fill, { width: `${100 * share}%` }, index === 0 && styles.stub]} />
            </View>
            <View style={styles.mark}>
              <View style={styles.sign}>
                {days === CHALLENGE_DAYS ? (
                  <Illustration name={CROWN} width={20} height={20} />
                ) : (
                  <Icon name="star" size={15} color={GOLD} />
                )}
              </View>
              <Text style={[styles.quiet, f12]}>{days}</Text>
            </View>
          </View>
        );
      })}
    </View>
  );
}

function MonthsReward({ stacked }: { stacked?: boolean }) {
  const monthlyMeasurementDays = useAppState((state) => daysMeasured(state, 'monthlyMeasurementDays'));
  const { totalPoints } = useAppState(monthlyPointsListSelector);
  const month = useClock(() => dayjs().format('MMMM'));
  const { f14, f16 } = useFontStyle();
  const isWon = monthlyMeasurementDays >= CHALLENGE_DAYS;
  return (
    <View style={!stacked && styles.reward}>
      {isWon && <Illustration name={CROWN} width={48} height={48} />}
      <View style={[styles.words, !stacked && styles.beside]}>
        <Text style={[styles.title, f16]}>{fillMarkers(t('xx Measurement Reward'), { xx: t(month) })}</Text>
        <Text style={[styles.quiet, f14]}>
          {isWon
            ? fillMarkers(t('You earned xx Health points this month!'), { xx: totalPoints })
            : `(${t('Hit 16 days to gain 200 bonus points!')})`}
        </Text>
        {!isWon && <ChallengeProgressBar monthlyMeasurementDays={monthlyMeasurementDays} />}
      </View>
    </View>
  );
}

const thisMonth = () => dayjs().format('YYYY-MM');

const isHidden = ({ rememberMe, challenge }: AppState) =>
  rememberMe.isLoanerPhone || challenge.removedFromHomePageFlag || challenge.removedFromHomePage.includes(thisMonth());

function MeasureChallengeCardView() {
  const dispatch = useAppDispatch();
  const [showRemovePop, setShowRemovePop] = useState(false);
  const isCramped = useIsCramped();
  const isAsked = useDialogTurn(showRemovePop);
  const isFirstTap = useLeadingEdge(1000);
  const remove = tracked(events.CLICK_CLOSE_ON_DOUBLE_CONFIRM_POP, () => {
    setShowRemovePop(false);
    if (isFirstTap('remove')) dispatch(removeFromHomepage(thisMonth(), true));
  });
  const keep = tracked(events.CLICK_CANCEL_ON_DOUBLE_CONFIRM_POP, () => setShowRemovePop(false));
  return (
    <View style={styles.place}>
      <Card onPress={tracked(events.CLICK_CHALLENGE_CARD_ON_HOME_PAGE, () => isFirstTap() && openStore())}>
        <MonthsReward />
      </Card>
      <CloseButton
        label={t('Close card')}
        onPress={tracked(events.CLICK_CLOSE_CHALLENGE_CARD_ON_HOME_PAGE, () => setShowRemovePop(true))}
        style={styles.cross}
      />
      <DimmedModal visible={isAsked}>
        <PopupCard
          title={t('Would you like to close the reward card?')}
          text={t('You can always check your points by tapping the point button')}
          buttons={[
            { label: t('Close card'), onPress: remove },
            { label: t('Keep the card'), onPress: keep },
          ]}
        >
          <View aria-hidden style={styles.picture}>
            <Card>
              <MonthsReward stacked={isCramped} />
            </Card>
          </View>
        </PopupCard>
      </DimmedModal>
    </View>
  );
}

/** On the home tab: how far the month's challenge has come. */
export const MeasureChallengeCard = () => (useAppState(isHidden) ? null : <MeasureChallengeCardView />);

const styles = StyleSheet.create({
  place: { marginHorizontal: 16 },
  cross: { position: 'absolute', top: 0, right: 0 },
  reward: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  words: { gap: 2 },
  beside: { flex: 1 },
  title: { marginRight: 20, color: Colors.text, fontWeight: 'bold' },
  quiet: { color: Colors.secondaryText },
  picture: { alignSelf: 'stretch', padding: 8, borderRadius: 12, backgroundColor: Colors.background },
  bar: { flexDirection: 'row', marginTop: 8 },
  stretch: { flex: 1, flexDirection: 'row' },
  track: { flex: 1, height: 6, marginTop: 7, overflow: 'hidden', borderRadius: 3, backgroundColor: GOLD },
  fill: { height: 6, borderRadius: 3, backgroundColor: ORANGE },
  stub: { minWidth: 8 },
  mark: { minWidth: 24, alignItems: 'center' },
  sign: { height: 20, justifyContent: 'center' },
});
