import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { PopupCard } from '#/components/dialogs/PopupCard';
import { Icon } from '#/components/icons/Icon';
import { ChoiceRow } from '#/components/inputs/ChoiceRow';
import { useInput } from '#/components/inputs/useInput';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { ignoreAddTimer } from '#/features/home/notificationsSlice';
import { t } from '#/i18n/translator';
import { ejectStrip } from '#/screens/measure/qc6/sugarPictures';
import { MovingPicture } from '#/screens/measure/shared/MovingPicture';
import { startTimer, TimerPicker, USUAL_TIME } from '#/screens/timer/TimerPicker';
import { useAppDispatch, useAppState } from '#/store/useStore';
import type { MeasurementMeta } from '#/vitals/measurementRecord';

/** A reading before a meal is followed by one after it, unless a timer runs or the patient wants no such offers. */
export const useIsTimerDue = ({ periodOfTheDay }: MeasurementMeta) =>
  useAppState(
    ({ notifications: { addTimerIgnored, timers } }) => !addTimerIgnored && Object.keys(timers).length === 0,
  ) && Boolean(periodOfTheDay?.startsWith('BEFORE'));

const NotAgain = ({ checked, onChange }: { checked: boolean; onChange: (checked: boolean) => void }) => (
  <ChoiceRow
    kind="checkbox"
    title={t("Don't show me again")}
    checked={checked}
    containerStyle={styles.notAgain}
    onPress={() => onChange(!checked)}
  />
);

/** `onDone` is told whether the patient wants no such reminder again. */
export function StripCard({ onDone }: { onDone: (notAgain: boolean) => void }) {
  const [notAgain, setNotAgain] = useState(false);
  return (
    <PopupCard
      picture={<MovingPicture scene={ejectStrip} size={150} />}
      title={t('Expel the test strip with the ejector switch')}
      buttons={[{ label: t('Got it'), onPress: () => onDone(notAgain) }]}
    >
      <NotAgain checked={notAgain} onChange={setNotAgain} />
    </PopupCard>
  );
}

/** The plus button with the timer's entry over it, in the patient's language. */
const TimerInMenu = () => (
  <View aria-hidden style={styles.menu}>
    <Icon name="iconTimer_width-2" size={44} color={Colors.mainColor} />
    <Text style={styles.menuLabel}>{t('Timer')}</Text>
    <Icon name="chevron-up" size={20} color={Colors.secondaryText} />
    <View style={styles.plus}>
      <Icon name="plus" size={28} color="white" />
    </View>
  </View>
);

interface TimerOfferProps {
  /** The box is ticked from the start. */
  notAgain?: boolean;
  /** Whichever way the offer is left. */
  onDone: () => void;
}

/** Offers a countdown to the check after the meal. Who declines learns where to find it later. */
export function TimerOffer({ onDone, ...start }: TimerOfferProps) {
  const dispatch = useAppDispatch();
  const time = useInput(USUAL_TIME);
  const [minutes, , latest] = time;
  const [isDeclined, setDeclined] = useState(false);
  const [notAgain, setNotAgain] = useState(start.notAgain ?? false);

  if (isDeclined) {
    const understand = () => {
      if (notAgain) dispatch(ignoreAddTimer());
      onDone();
    };
    return (
      <PopupCard
        key="declined"
        title={t('No problem!')}
        text={t('You can always set up a reminder by tapping the plus button on the bottom menu bar')}
        buttons={[{ label: t('Got it'), onPress: understand }]}
      >
        <TimerInMenu />
        <NotAgain checked={notAgain} onChange={setNotAgain} />
      </PopupCard>
    );
  }
  const accept = () => {
    dispatch(startTimer(latest()));
    onDone();
  };
  return (
    <PopupCard
      title={t('Set reminder for your Post-meal Blood Sugar Checking?')}
      buttons={[
        { label: t('Start Timer'), disabled: minutes === 0, onPress: accept },
        { label: t('No thanks'), onPress: () => setDeclined(true) },
      ]}
    >
      <TimerPicker time={time} />
    </PopupCard>
  );
}

const styles = StyleSheet.create({
  notAgain: { alignSelf: 'stretch', borderBottomWidth: 0, paddingHorizontal: 8 },
  menu: { alignItems: 'center', width: 150, padding: 12, borderRadius: 16, backgroundColor: Colors.tint },
  menuLabel: { color: Colors.text, fontSize: 14 },
  plus: { padding: 6, borderRadius: 20, backgroundColor: Colors.mainColor },
});
