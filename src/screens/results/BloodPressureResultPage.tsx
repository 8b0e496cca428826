import { useState } from 'react';
import { track } from '#/analytics/client';
import * as events from '#/analytics/events';
import { useAppDispatch, useAppState } from '#/app/useStore';
import { useLeadingEdge } from '#/components/scanner/hooks';
import { switchToBpMedication } from '#/measurement/measureFormSlice';
import { cancelBPIntroduction } from '../onboarding/appOnboardingSlice';
import { AnnotationRow } from './AnnotationRow';
import { ArrhythmiaPopup } from './ArrhythmiaPopup';
import { BpChart } from './BpChart';
import { CardCarousel } from './CardCarousel';
import { FirstResultBubble } from './FirstResultBubble';
import { medicationText, PressureValues } from './PressureValues';
import { ResultPageFrame } from './ResultPageFrame';
import type { ResultPageProps } from './resultProps';
import { notTakeAnySelector } from './takeMedicationsSlice';

const EVENTS = {
  contact: events.CLICK_CONTACT_US_ON_BLOOD_PRESSURE_RESULT_PAGE,
  notes: events.CLICK_NOTES_ON_BLOOD_PRESSURE_RESULT_PAGE,
  home: events.CLICK_BACK_BUTTON_ON_BLOOD_PRESSURE_RESULT_PAGE,
};

export function BloodPressureResultPage(result: ResultPageProps) {
  const { vitals, units, thresholds, meta, measurement, hadMedicine, symptomsList, navigation } = result;
  const dispatch = useAppDispatch();
  const notTakeAny = useAppState((state) => notTakeAnySelector(state, { measuredAt: measurement.measuredAt }));
  const showBPIntroduction = useAppState((state) => state.appOnboarding.showBPIntroduction);
  const [explained, setExplained] = useState(false);
  const isFirstTap = useLeadingEdge(1000);

  const editMedication = () => {
    if (!isFirstTap()) return;
    track(events.CLICK_MEDICATION_ON_BLOOD_PRESSURE_RESULT_PAGE);
    dispatch(switchToBpMedication(Date.now(), 'measureform', 'Medication', hadMedicine));
  };
  const closeExplanation = () => {
    track(events.CLICK_ARRHYTHMIA_ICON_ON_BLOOD_PRESSURE_RESULT_PAGE);
    setExplained(false);
  };
  const showSymptomLog = () => {
    if (symptomsList) navigation.navigate('SymptomLogList');
  };

  return (
    <ResultPageFrame
      result={result}
      events={EVENTS}
      onLeave={showSymptomLog}
      popup={explained && <ArrhythmiaPopup onClose={closeExplanation} />}
      introduction={
        showBPIntroduction &&
        measurement.resultId && (
          <FirstResultBubble text="BP_tutorial_12" onEnd={() => dispatch(cancelBPIntroduction())} />
        )
      }
      rows={
        <AnnotationRow
          title="Medication"
          action="Edit"
          description={medicationText(hadMedicine, notTakeAny)}
          onPress={editMedication}
        />
      }
    >
      <CardCarousel peekAfter={300}>
        <PressureValues
          vitals={vitals}
          units={units}
          thresholds={thresholds}
          arrhythmia={meta.arrhythmia}
          onExplain={() => setExplained(true)}
        />
        <BpChart thresholds={thresholds} />
      </CardCarousel>
    </ResultPageFrame>
  );
}
