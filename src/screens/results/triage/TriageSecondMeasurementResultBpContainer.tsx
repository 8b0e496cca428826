import { trackWithProperties } from '#/analytics/client';
import {
  CLICK_ARRHYTHMIA_ICON_ON_BP_TRIAGE_SECOND_RESULT_PAGE,
  CLICK_GOT_IT_ON_BP_SECOND_RESULT_PAGE,
} from '#/analytics/events';
import { PillButton } from '#/components/buttons/PillButton';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { t } from '#/i18n/translator';
import { switchToResultPage } from '#/measurement/form/measureFormSlice';
import type { ScreenProps } from '#/navigation/screenProps';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { useHeldBack } from '../useHeldBack';
import { TriageNotice } from './TriageNotice';
import { TriagePage } from './TriagePage';
import { TriageResult } from './TriageResult';

/** The recheck is critical too: the patient is to get help. */
export function TriageSecondMeasurementResultBpContainer({ route }: ScreenProps<'TriageSecondMeasurementResultBp'>) {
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
    <TriagePage foot={<PillButton label={t('Got it')} onPress={goOn} />}>
      <TriageResult explanationEvent={CLICK_ARRHYTHMIA_ICON_ON_BP_TRIAGE_SECOND_RESULT_PAGE} />
      <TriageNotice title="Ask for help" text={isHighTriage ? 'Triage_high_2' : 'Triage_low_2'} />
    </TriagePage>
  );
}
