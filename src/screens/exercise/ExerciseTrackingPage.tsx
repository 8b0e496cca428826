import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { track } from '#/analytics/client';
import * as events from '#/analytics/events';
import { isDischarged } from '#/auth/careStatus';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { SwitchRow } from '#/components/inputs/SwitchRow';
import { ScrollView } from '#/components/ScrollView';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { enableExerciseNotification } from '#/features/exercise/exerciseSlice';
import { activateExerciseFeature } from '#/features/exercise/walkingGoal';
import { t } from '#/i18n/translator';
import { isAndroid } from '#/platform/os';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { ExerciseEnrollmentPopup } from './ExerciseEnrollmentPopup';

export function ExerciseTrackingPage() {
  const dispatch = useAppDispatch();
  const { f16 } = useFontStyle();
  const { featureEnabled, editingPrograms } = useAppState((state) => state.exercise);
  const isDischarge = useAppState(isDischarged);
  const [showModal, setShowModal] = useState(false);

  const switchOff = async () => {
    if (!(await dispatch(activateExerciseFeature(false)))) return;
    track(events.EVENT_DEACTIVATE_EXERCISE_FEATURE);
    dispatch(enableExerciseNotification(false));
    track(events.EVENT_DISENABLE_EXERCISE_NOTIFICATION);
  };
  const toggle = (on: boolean) => {
    if (editingPrograms) return;
    track(events.CLICK_ACTIVATE_ON_EXERCISE_TRACKING_PAGE);
    if (on) setShowModal(true);
    else void switchOff();
  };

  return (
    <ScrollView style={styles.page} contentContainerStyle={styles.content}>
      <SwitchRow title={t('Activate')} on={featureEnabled && !isDischarge} disabled={isDischarge} onChange={toggle} />
      <Text style={[styles.text, f16]}>{t(isAndroid() ? 'Reactivate Google Fit' : 'Reactivate Apple Health')}</Text>
      <DimmedModal visible={showModal}>
        {showModal && <ExerciseEnrollmentPopup onCompleteSetup={() => setShowModal(false)} />}
      </DimmedModal>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  content: { paddingVertical: 16 },
  text: { padding: 20, color: Colors.secondaryText },
});
