import { useState } from 'react';
import { track } from '#/analytics/client';
import * as events from '#/analytics/events';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { MessageModalBody } from '#/components/dialogs/MessageModalBody';
import { cancelBGIntroduction } from '#/features/onboarding/appOnboardingSlice';
import * as form from '#/measurement/form/measureFormSlice';
import { BloodSugarCard, BloodSugarRows } from '#/screens/readings/bloodSugar';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { FirstResultBubble } from '../FirstResultBubble';
import { ResultPageFrame } from '../ResultPageFrame';
import type { ResultPageProps } from '../resultProps';
import { StripCard, TimerOffer, useIsTimerDue } from './leavingCards';

/** The way home may lead over two cards: eject the strip, and set a timer. */
export function BloodSugarResultPage(result: ResultPageProps) {
  const { meta, measurement, units, thresholds, errorMessage, hadMedicine, hadActivity, hadInsulin, navigation } =
    result;
  const dispatch = useAppDispatch();
  const showBGIntroduction = useAppState((state) => state.appOnboarding.showBGIntroduction);
  const isMeasureWithQC6 = useAppState(form.isMeasureWithQC6Selector);
  const isTimerDue = useIsTimerDue(meta);
  const [card, setCard] = useState<'strip' | 'timer'>();
  const [notAgain, setNotAgain] = useState(false);
  const isFirstTap = useLeadingEdge(1000);

  const goHome = () => {
    setCard(undefined);
    dispatch(form.backToHomePage('BG'));
  };
  const offerTimer = () => (isTimerDue ? setCard('timer') : goHome());
  const leaveStripCard = (isLastTime: boolean) => {
    setNotAgain(isLastTime);
    dispatch(form.setPullOutStripReminder(!isLastTime));
    offerTimer();
  };
  const edit = (event: string, open: () => void) => () => {
    if (!isFirstTap(event)) return;
    track(event);
    open();
  };

  const rows = (
    <BloodSugarRows
      reading={result}
      noneApplies={result.noneMedicationAndActivity}
      editMoods={edit(events.CLICK_MOOD_SYMPTOMS_ON_BLOOD_SUGAR_RESULT_PAGE, () =>
        dispatch(form.switchToMoodField('measureform', 'Mood and Symptoms', { hadMedicine, hadActivity, hadInsulin })),
      )}
      editPeriod={edit(events.CLICK_TIME_PERIOD_ON_BLOOD_SUGAR_RESULT_PAGE, () =>
        navigation.navigate('TimePeriod', { firstEdit: false }),
      )}
      editDoings={edit(events.CLICK_MEDICATION_ON_BLOOD_SUGAR_RESULT_PAGE, () =>
        navigation.navigate('MedicationAndActivities', { firstEdit: false }),
      )}
    />
  );
  const urgentPopup = () => {
    if (card === 'strip') return <StripCard onDone={leaveStripCard} />;
    // An upload that begins meanwhile must not take the time that the patient has picked away.
    if (card === 'timer') return <TimerOffer notAgain={notAgain} onDone={goHome} />;
    return errorMessage && <MessageModalBody {...errorMessage} onPress={() => dispatch(form.dismissErrorMessage())} />;
  };

  return (
    <ResultPageFrame
      result={result}
      rows={rows}
      insteadOfLeaving={() => (isMeasureWithQC6 ? setCard('strip') : offerTimer())}
      urgentPopup={urgentPopup()}
      introduction={
        showBGIntroduction &&
        measurement.resultId && (
          <FirstResultBubble text="BG_tutorial_9" onEnd={() => dispatch(cancelBGIntroduction())} />
        )
      }
    >
      <BloodSugarCard reading={result} unit={units.glucose_before_meal} thresholds={thresholds} limits={thresholds} />
    </ResultPageFrame>
  );
}
