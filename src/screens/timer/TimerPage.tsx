import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { PillButton } from '#/components/buttons/PillButton';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { PopupCard } from '#/components/dialogs/PopupCard';
import { ProcessCard } from '#/components/dialogs/ProcessCard';
import { AutoDisappear } from '#/components/hints/AutoDisappear';
import { CoachMark } from '#/components/hints/CoachMark';
import { useInput } from '#/components/inputs/useInput';
import { Card } from '#/components/layout/Card';
import { ScrollView } from '#/components/ScrollView';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { clearTimer } from '#/features/home/notificationsSlice';
import { cancelTimerIntroduction } from '#/features/onboarding/appOnboardingSlice';
import { t } from '#/i18n/translator';
import { navigate } from '#/navigation/navService';
import { PictureDisc } from '#/screens/home/cards/discs';
import { TimerTicker } from '#/screens/home/cards/TimerCountdown';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { startTimer, TimerPicker, USUAL_TIME } from './TimerPicker';

const NOTICE_TIME = 3000;

/** Sets the reminder for the next blood sugar, or shows the one that runs. */
export function TimerPage() {
  const dispatch = useAppDispatch();
  const { f18 } = useFontStyle();
  const timerId = useAppState((state) => Object.keys(state.notifications.timers).at(0));
  const showTimerIntroduction = useAppState((state) => state.appOnboarding.showTimerIntroduction);
  const [minutes, setMinutes, latest] = useInput(USUAL_TIME);
  const [wasAdjusted, setAdjusted] = useState(false);
  const [cancelling, setCancelling] = useState<'asked' | 'done'>();

  const adjust = (chosen: number) => {
    setMinutes(chosen);
    setAdjusted(true);
  };
  const start = () => {
    dispatch(startTimer(latest()));
    navigate('Home');
    if (showTimerIntroduction) dispatch(cancelTimerIntroduction());
  };
  const cancel = () => {
    if (timerId) dispatch(clearTimer(timerId));
    setCancelling('done');
  };
  const { bottom } = useSafeAreaInsets();
  const close = () => setCancelling(undefined);
  // The timer may run out under the question.
  const isAsking = cancelling === 'asked' && timerId !== undefined;

  return (
    <ScrollView style={styles.page} contentContainerStyle={[styles.content, { paddingBottom: 20 + bottom }]}>
      {timerId ? (
        <>
          <Text style={[styles.text, f18]}>{t('Your next blood sugars checking time')}</Text>
          <Card style={styles.ring}>
            <TimerTicker scale="LARGE" />
          </Card>
          <PillButton look="outlined" label={t('Cancel')} onPress={() => setCancelling('asked')} />
        </>
      ) : (
        <>
          <Text style={[styles.text, f18]}>
            {t('Set a timer to remind yourself of the next measuring time for blood sugar')}
          </Text>
          <View>
            {showTimerIntroduction && <CoachMark text={wasAdjusted ? 'Timer_intro_3' : 'Timer_intro_2'} />}
            <Card style={styles.picker}>
              <TimerPicker time={[minutes, adjust, latest]} />
              <PillButton label={t('Start Timer')} disabled={minutes === 0} style={styles.start} onPress={start} />
              <PillButton look="text" label={t('Reset')} onPress={() => setMinutes(USUAL_TIME)} />
            </Card>
          </View>
        </>
      )}
      <DimmedModal visible={isAsking || cancelling === 'done'}>
        {isAsking && (
          <PopupCard
            picture={<PictureDisc icon="iconTimer_width-2" />}
            title={t('Cancel Timer')}
            text={t('Are you sure you want to cancel the timer?')}
            buttons={[
              { label: t('No'), onPress: close },
              { label: t('Yes'), look: 'outlined', onPress: cancel },
            ]}
          />
        )}
        {cancelling === 'done' && (
          <AutoDisappear disappearTime={NOTICE_TIME} disappear={close}>
            <ProcessCard processSuccess title="" description={t('Your timer has been cancelled successfully')} />
          </AutoDisappear>
        )}
      </DimmedModal>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  content: { gap: 16, padding: 20 },
  text: { color: Colors.text, textAlign: 'center' },
  ring: { alignItems: 'center', paddingVertical: 32 },
  picker: { gap: 4, paddingTop: 24 },
  start: { marginTop: 20 },
});
