import { useState } from 'react';
import { track } from '#/analytics/client';
import * as events from '#/analytics/events';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { cancelBPIntroduction } from '#/features/onboarding/appOnboardingSlice';
import { switchToBpMedication } from '#/measurement/form/measureFormSlice';
import { ArrhythmiaPopup } from '#/screens/readings/ArrhythmiaPopup';
import { MedicationRow } from '#/screens/readings/MedicationRow';
import { PressureCards } from '#/screens/readings/PressureCards';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { FirstResultBubble } from './FirstResultBubble';
import { ResultPageFrame } from './ResultPageFrame';
import type { ResultPageProps } from './resultProps';

export function BloodPressureResultPage(result: ResultPageProps) {
  const { vitals, units, thresholds, meta, measurement, hadMedicine, symptomsList, navigation } = result;
  const dispatch = useAppDispatch();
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
      onLeave={showSymptomLog}
      popup={explained && <ArrhythmiaPopup onClose={closeExplanation} />}
      introduction={
        showBPIntroduction &&
        measurement.resultId && (
          <FirstResultBubble text="BP_tutorial_12" onEnd={() => dispatch(cancelBPIntroduction())} />
        )
      }
      rows={<MedicationRow measuredAt={measurement.measuredAt} hadMedicine={hadMedicine} onPress={editMedication} />}
    >
      <PressureCards
        peekAfter={300}
        vitals={vitals}
        units={units}
        thresholds={thresholds}
        arrhythmia={meta.arrhythmia}
        onExplain={() => setExplained(true)}
      />
    </ResultPageFrame>
  );
}
