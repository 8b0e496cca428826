import * as rd6 from '#/devices/sessions/rd6/measureWithRD6Slice';
import { cancelBPIntroduction } from '#/features/onboarding/appOnboardingSlice';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { useDeviceSession } from '../shared/useDeviceSession';
import { MeasureWithRD6Page } from './MeasureWithRD6Page';

const NO_MEETING = ['MEETING_STATUS_IDLE', 0];

export function MeasureWithRD6Container() {
  const dispatch = useAppDispatch();
  const session = useDeviceSession((state) => state.measureWithRD6, rd6);
  const meetingStatus = useAppState((state) => state.videoMeeting.meetingStatus);
  const showBPIntroduction = useAppState((state) => state.appOnboarding.showBPIntroduction);

  return (
    <MeasureWithRD6Page
      session={session}
      soundAllowed={NO_MEETING.includes(meetingStatus)}
      showBPIntroduction={showBPIntroduction}
      cancelBPIntroduction={() => dispatch(cancelBPIntroduction())}
      startMeasurement={() => dispatch(rd6.startMeasurement())}
      stopMeasurement={() => dispatch(rd6.stopMeasurement())}
      dismissErrorMessage={() => dispatch(rd6.dismissErrorMessage())}
      cancelConnectingProcess={() => dispatch(rd6.cancelConnectingProcess())}
      toggleMeasurementTips={() => dispatch(rd6.toggleMeasurementTips())}
      toggleMeasurementTutorial={() => dispatch(rd6.toggleMeasurementTutorial(true))}
    />
  );
}
