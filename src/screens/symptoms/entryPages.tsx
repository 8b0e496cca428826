import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { track, tracked } from '#/analytics/client';
import * as events from '#/analytics/events';
import type { SymptomSeverity, SymptomsWithSeverity } from '#/api/records/logRecords';
import { symptomListOf } from '#/api/symptomLogApi';
import { hasCareTeam } from '#/auth/careStatus';
import { PillButton } from '#/components/buttons/PillButton';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { PopupCard } from '#/components/dialogs/PopupCard';
import { Illustration } from '#/components/illustrations/Illustration';
import { useInput } from '#/components/inputs/useInput';
import { EmptyState } from '#/components/layout/EmptyState';
import { addOfflineSymptom, goToSymptomLogs, setAddedSymptomAndSeverity } from '#/features/symptoms/symptomFormSlice';
import { t, translator } from '#/i18n/translator';
import { navigate } from '#/navigation/navService';
import { goOnInChat } from '#/navigation/readingPages';
import type { ScreenProps } from '#/navigation/screenProps';
import { onHardwareBack } from '#/platform/phone';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { plainLabel } from './symptomLabels';
import { Choice, NextButton, SymptomPage, SymptomRows } from './symptomParts';

const SEVERITIES: SymptomSeverity[] = ['MILD', 'MODERATE', 'SEVERE', 'NOT_SURE'];

function questionAbout(key: string) {
  const [question, symptom] = [t('How severe is'), `"${plainLabel(key)}"`];
  return ['en', 'es'].includes(translator.locale) ? `${question} ${symptom}` : `${symptom} ${question}`;
}

/** Asks for one symptom after the other how severe it is. */
export function SymptomSeverityPage({ navigation, route }: ScreenProps<'SymptomSeverity'>) {
  const dispatch = useAppDispatch();
  const { symptoms } = route.params;
  const [index, setIndex, latestIndex] = useInput(0);
  const [severityData, setSeverityData, latest] = useInput<SymptomsWithSeverity>({});
  const [mayGoOn, setMayGoOn] = useState(false);
  const key = symptoms[index];

  const choose = (severity: SymptomSeverity) => {
    // A busy phone may still show the question that the patient has just left.
    if (latestIndex() !== index) return;
    setSeverityData({ ...latest(), [key]: severity });
    setMayGoOn(true);
  };
  const previous = () => {
    if (index === 0) return navigation.goBack();
    setIndex(index - 1);
    setMayGoOn(true);
  };
  const next = () => {
    if (index < symptoms.length - 1) {
      setIndex(index + 1);
      setMayGoOn(false);
      return;
    }
    track(events.CLICK_SYMPTOM_SEVERITY_SELECTION_PAGE_NEXT_BUTTON);
    dispatch(setAddedSymptomAndSeverity(latest()));
  };

  return (
    <SymptomPage
      title={questionAbout(key)}
      footer={
        <>
          <PillButton compact look="text" label={t('Previous')} onPress={previous} style={styles.previous} />
          <NextButton look="outlined" once={false} disabled={!mayGoOn} onPress={next} />
        </>
      }
    >
      {SEVERITIES.map((severity) => (
        <Choice
          key={severity}
          role="radio"
          label={plainLabel(severity)}
          severity={severity}
          chosen={severityData[key] === severity}
          onPress={() => choose(severity)}
        />
      ))}
    </SymptomPage>
  );
}

export function SymptomReviewPage({ navigation, route }: ScreenProps<'SymptomReview'>) {
  const dispatch = useAppDispatch();
  const hasTeam = useAppState(hasCareTeam);
  const [isAsking, setAsking] = useState(false);
  const [isSaving, setSaving] = useState(false);
  const symptoms = symptomListOf(route.params);
  const close = () => setAsking(false);

  const saveAndSend = tracked(events.CLICK_SYMPTOM_YES_SEND_TO_CARE_TEAM, () => {
    close();
    void dispatch(addOfflineSymptom(true));
    goOnInChat({ symptomLog: { tempId: route.params.tempId, symptoms, createdAt: Date.now() } });
  });
  const saveOnly = async () => {
    close();
    setSaving(true);
    await dispatch(addOfflineSymptom(false));
    setSaving(false);
  };
  const save = tracked(events.CLICK_SYMPTOM_SAVE_POP_UP_FROM_SYMPTOM_REVIEW_PAGE, () =>
    hasTeam ? setAsking(true) : saveOnly(),
  );

  return (
    <SymptomPage
      title={t('Review Symptoms Before Submitting')}
      footer={
        <>
          <PillButton
            compact
            look="text"
            label={t('Previous')}
            onPress={() => navigation.goBack()}
            style={styles.previous}
          />
          <PillButton compact label={t('Save')} busy={isSaving} onPress={save} />
        </>
      }
    >
      <SymptomRows symptoms={symptoms} />
      <DimmedModal visible={isAsking && hasTeam} onRequestClose={close}>
        <PopupCard
          picture={<Illustration name="send-icon.png" width={80} height={80} />}
          text={t('Symptom_to_care_team')}
          buttons={[
            { label: t('send_symptom'), onPress: saveAndSend },
            { label: t('not_send_symptom'), onPress: tracked(events.CLICK_SYMPTOM_NO_SAVE_ONLY, saveOnly) },
          ]}
          onClose={close}
        />
      </DimmedModal>
    </SymptomPage>
  );
}

export function SymptomSavedScreen() {
  const dispatch = useAppDispatch();
  useEffect(() => onHardwareBack(() => true), []);
  const viewLogs = tracked(events.CLICK_SYMPTOM_SAVED_PAGE_VIEW_SYMPTOM_LOGS, () => dispatch(goToSymptomLogs()));
  const goHome = tracked(events.CLICK_SYMPTOM_SAVED_PAGE_BACK_TO_HOME_PAGE, () => navigate('Home'));
  return (
    <SymptomPage
      stacked
      footer={
        <>
          <PillButton label={t('View Symptom Logs')} onPress={viewLogs} />
          <PillButton look="outlined" label={t('Back to home page')} onPress={goHome} />
        </>
      }
    >
      <EmptyState
        picture={<Illustration name="success.png" width={90} height={90} />}
        title={t('Symptom_saved')}
        text={t('Tips_review_symptoms')}
        style={styles.saved}
      />
    </SymptomPage>
  );
}

const styles = StyleSheet.create({
  previous: { paddingHorizontal: 0 },

  saved: { paddingHorizontal: 0 },
});
