import { trackWithProperties } from '#/analytics/client';
import { CLICK_GOT_IT_ON_ASK_FOR_HELP_PAGE } from '#/analytics/events';
import { useAppDispatch } from '#/app/useStore';
import type { BpSymptomEnum } from '#/backend/enumerations/measurement';
import { useLeadingEdge } from '#/components/useLeadingEdge';
import { switchToResultPageNew } from '#/measurement/measureFormSlice';
import { Stethoscope } from '../pictures/scenes';
import type { ScreenProps } from '../screenProps';
import { useHeldBack } from '../useHeldBack';
import { WideButton } from '../WideButton';
import { TriageNotice } from './TriageNotice';
import { TriagePage } from './TriagePage';

interface SeekAssistanceParams {
  isHighTriage: boolean;
  hadMedicine?: boolean;
  symptomsList: BpSymptomEnum[];
}

/** A critical reading with symptoms: the patient is to get help at once. */
export function SeekAssistanceBpContainer({ route }: ScreenProps<SeekAssistanceParams>) {
  const { isHighTriage = false, hadMedicine, symptomsList } = route.params ?? {};
  const dispatch = useAppDispatch();
  const isFirstTap = useLeadingEdge(100);
  useHeldBack();

  const goOn = () => {
    if (!isFirstTap()) return;
    trackWithProperties(CLICK_GOT_IT_ON_ASK_FOR_HELP_PAGE, { isHighTriage });
    dispatch(switchToResultPageNew(hadMedicine, isHighTriage, symptomsList));
  };

  return (
    <TriagePage foot={<WideButton title="Got it" onPress={goOn} />}>
      <TriageNotice
        picture={<Stethoscope />}
        title="Ask for help"
        text={isHighTriage ? 'Call_911' : 'Call_911_low_bp'}
      />
    </TriagePage>
  );
}
