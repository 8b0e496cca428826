import { StyleSheet, View } from 'react-native';
import { track, tracked } from '#/analytics/client';
import { CLICK_CLOSE_ON_APPOINTMENT_POP, CLICK_START_NOW_ON_APPOINTMENT_POP } from '#/analytics/events';
import { PopupCard } from '#/components/dialogs/PopupCard';
import { Icon } from '#/components/icons/Icon';
import { Colors } from '#/components/theme/theme';
import { joinVisit, obtainVisitPermissions } from '#/features/carePlan/joinVisit';
import { updateAppointmentPop } from '#/features/carePlan/videoMeetingSlice';
import { cancelCall } from '#/features/carePlan/videoVisit';
import { dayjs } from '#/i18n/dates';
import { t } from '#/i18n/translator';
import { useChangeHomeState, useHomeState } from '#/screens/home/homeState';
import { useAppDispatch } from '#/store/useStore';
import { IconLine } from './IconLine';
import { VideoCallingComponent } from './VideoCallingComponent';

/** Says that the followed video visit is due, and starts it. */
export function VideoAppointmentPop() {
  const dispatch = useAppDispatch();
  const change = useChangeHomeState();
  const { appointment } = useHomeState();
  if (!appointment) return null;

  const dismissAndMuteAppointmentPop = () => {
    change({ showAppointmentPop: false });
    dispatch(updateAppointmentPop(false));
  };
  const startVideoCall = async () => {
    track(CLICK_START_NOW_ON_APPOINTMENT_POP);
    dispatch(updateAppointmentPop(false));
    const isAllowed = await dispatch(obtainVisitPermissions());
    change({ showAppointmentPop: false, cameraPermissionBlocked: !isAllowed });
    if (isAllowed) dispatch(joinVisit(appointment.id));
  };

  const start = dayjs(appointment.appointmentAt);
  return (
    <PopupCard
      picture={<Icon name="calendar-clock" size={60} color={Colors.mainColor} />}
      title={t('It’s time for your appointment')}
      text={t('Click button below to get start')}
      buttons={[{ label: t('Start now'), icon: 'iconphone', onPress: startVideoCall }]}
      onClose={tracked(CLICK_CLOSE_ON_APPOINTMENT_POP, dismissAndMuteAppointmentPop)}
      style={styles.card}
    >
      <View style={styles.facts}>
        <IconLine icon="iconAppointment">{start.format('ll')}</IconLine>
        <IconLine icon="time-icon">{start.format('LT')}</IconLine>
        <IconLine icon="iconvirtual">{t('Online Virtual Visit')}</IconLine>
        <IconLine icon="account">{appointment.participants}</IconLine>
      </View>
    </PopupCard>
  );
}

export function CallingPopup() {
  const dispatch = useAppDispatch();
  const participants = useHomeState().appointment?.participants ?? '';
  return <VideoCallingComponent participants={participants} cancelCall={() => dispatch(cancelCall())} />;
}

const styles = StyleSheet.create({
  card: { backgroundColor: Colors.popupGrey },
  facts: { alignSelf: 'stretch', gap: 8 },
});
