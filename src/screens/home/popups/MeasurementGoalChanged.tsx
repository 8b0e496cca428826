import { StyleSheet, View } from 'react-native';
import { PopupCard } from '#/components/dialogs/PopupCard';
import { Icon } from '#/components/icons/Icon';
import { Colors } from '#/components/theme/theme';
import { setDidShowVitalGoalPopup } from '#/features/carePlan/videoMeetingSlice';
import { t } from '#/i18n/translator';
import { navigate } from '#/navigation/navService';
import { useAppDispatch } from '#/store/useStore';

/** Shown once, and to readers of English only. */
export function MeasurementGoalChanged() {
  const dispatch = useAppDispatch();
  const close = () => dispatch(setDidShowVitalGoalPopup());
  const check = () => {
    close();
    navigate({ routeName: 'Schedule', params: { fromScreen: 'Home' } });
  };
  return (
    <PopupCard
      title={t('Congrats!')}
      text={'You’ve completed your first visit!\nPlease check your personal goals by tapping the button below.'}
      buttons={[
        { label: 'Check', onPress: check },
        { label: t('Skip for now'), onPress: close },
      ]}
    >
      <View style={styles.goalModalIcon}>
        <Icon name="careplan-chart-icon" size={42} color="white" />
      </View>
    </PopupCard>
  );
}

const styles = StyleSheet.create({
  goalModalIcon: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 90,
    height: 90,
    marginVertical: 10,
    borderRadius: 45,
    backgroundColor: Colors.mainColor,
  },
});
