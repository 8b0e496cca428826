import { trackWithProperties } from '#/analytics/client';
import {
  CLICK_ARRHYTHMIA_ICON_ON_BP_TRIAGE_SECOND_RESULT_PAGE,
  CLICK_GOT_IT_ON_BP_SECOND_RESULT_PAGE,
} from '#/analytics/events';
import { useAppDispatch, useAppState } from '#/app/useStore';
import { useLeadingEdge } from '#/components/useLeadingEdge';
import { switchToResultPage } from '#/measurement/measureFormSlice';
import type { ScreenProps } from '../screenProps';
import { useHeldBack } from '../useHeldBack';
import { WideButton } from '../WideButton';
import { TriageNotice } from './TriageNotice';
import { TriagePage } from './TriagePage';
import { TriageResult } from './TriageResult';

/** The recheck is critical too: the patient is to get help. */
export function TriageSecondMeasurementResultBpContainer({ route }: ScreenProps<{ isHighTriage: boolean }>) {
  const isHighTriage = route.params?.isHighTriage ?? false;
  const dispatch = useAppDispatch();
  const isBloodPressure = useAppState((state) => state.measureForm.vitalGroup?.name === 'BP');
  const isFirstTap = useLeadingEdge(100);
  useHeldBack();
  if (!isBloodPressure) return null;

  const goOn = () => {
    if (!isFirstTap()) return;
    trackWithProperties(CLICK_GOT_IT_ON_BP_SECOND_RESULT_PAGE, { isHighTriage });
    dispatch(switchToResultPage(false, isHighTriage));
  };

  return (
    <TriagePage foot={<WideButton title="Got it" onPress={goOn} />}>
      <TriageResult explanationEvent={CLICK_ARRHYTHMIA_ICON_ON_BP_TRIAGE_SECOND_RESULT_PAGE} />
      <TriageNotice title="Ask for help" text={isHighTriage ? 'Triage_high_2' : 'Triage_low_2'} />
    </TriagePage>
  );
}
