import { StyleSheet } from 'react-native';
import { track } from '#/analytics/client';
import { CLICK_TIMER_CARD_ON_HOME_PAGE } from '#/analytics/events';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { useDialogTurn } from '#/components/dialogs/useDialogTurn';
import { TouchableOpacity } from '#/components/Text';
import { discardTimerTick, discardTimerTickBp, setTimer } from '#/features/home/notificationsSlice';
import { navigate } from '#/navigation/navService';
import type { PlainAction } from '#/store/store';
import { useAppDispatch, useAppState } from '#/store/useStore';
import type { VitalGroup, VitalGroupName } from '#/vitals/measurementRecord';
import { RecheckTimerTicker, TimerTicker } from './TimerCountdown';
import { BloodSugarTimerCard, BpRecheckTimerCard } from './timerCards';

const openTimer = () => {
  track(CLICK_TIMER_CARD_ON_HOME_PAGE);
  navigate('Timer');
};

interface HomeTimersProps {
  groups: VitalGroup[];
  /** Of the ring. */
  top: number;
  onPressStart: (group: VitalGroupName) => void;
}

/** The running timers, and the notice that one of them has run out. */
export function HomeTimers({ groups, top, onPressStart }: HomeTimersProps) {
  const dispatch = useAppDispatch();
  const { timers, timerTick, timerTickBp } = useAppState((state) => state.notifications);
  const isInFront = useAppState((state) => state.navService.currentRouteName === 'Home');
  const visible = useDialogTurn(isInFront && (timerTick || timerTickBp));
  const isFirstTap = useLeadingEdge(100);

  const answer = (...work: PlainAction[]) => {
    if (isFirstTap()) work.forEach(dispatch);
  };
  const start = (group: VitalGroupName, discard: PlainAction) =>
    requestAnimationFrame(() => {
      answer(discard);
      onPressStart(group);
    });

  return (
    <>
      {groups.some(({ name }) => name === 'BG') && Object.keys(timers).length > 0 && (
        <TouchableOpacity role="button" onPress={openTimer} style={[styles.ring, { top }]}>
          <TimerTicker scale="SMALL" />
        </TouchableOpacity>
      )}
      <RecheckTimerTicker />
      <DimmedModal visible={visible}>
        {timerTick ? (
          <BloodSugarTimerCard
            onStartMeasurement={() => start('BG', discardTimerTick())}
            onStartTimer={() => answer(discardTimerTick(), setTimer(0, 10))}
            onDiscardTimerTick={() => answer(discardTimerTick())}
          />
        ) : (
          <BpRecheckTimerCard onStartMeasurement={() => start('BP', discardTimerTickBp())} />
        )}
      </DimmedModal>
    </>
  );
}

const styles = StyleSheet.create({ ring: { position: 'absolute', left: 15 } });
