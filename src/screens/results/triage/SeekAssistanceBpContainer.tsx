import { trackWithProperties } from '#/analytics/client';
import { CLICK_GOT_IT_ON_ASK_FOR_HELP_PAGE } from '#/analytics/events';
import { PillButton } from '#/components/buttons/PillButton';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { t } from '#/i18n/translator';
import { switchToResultPageNew } from '#/measurement/form/measureFormSlice';
import type { ScreenProps } from '#/navigation/screenProps';
import { useAppDispatch } from '#/store/useStore';
import { Stethoscope } from '../pictures/scenes';
import { useHeldBack } from '../useHeldBack';
import { TriageNotice } from './TriageNotice';
import { TriagePage } from './TriagePage';

/** A critical reading with symptoms: the patient is to get help at once. */
export function SeekAssistanceBpContainer({ route }: ScreenProps<'TriageSeekAssistanceBp'>) {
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
    <TriagePage foot={<PillButton label={t('Got it')} onPress={goOn} />}>
      <TriageNotice
        picture={<Stethoscope />}
        title="Ask for help"
        text={isHighTriage ? 'Call_911' : 'Call_911_low_bp'}
      />
    </TriagePage>
  );
}
