import * as events from '#/analytics/events';
import type { MeasureWithRD6State } from '#/devices/sessions/rd6/rd6State';
import type { PageState } from '#/devices/sessions/sessionState';
import { DeviceConnected } from '../shared/ConnectionPopups';
import { StillPicture } from '../shared/MovingPicture';
import { useConnectionPopup } from '../shared/useConnectionPopup';
import { BpMeasurementTips, BpMeasurementTutorial } from './BpMeasuringAids';
import { Charger } from './tipPictures';

export interface PopupProps {
  session: MeasureWithRD6State;
  /** No video visit is going on: the tutorial may speak. */
  soundAllowed: boolean;
  startMeasurement: () => void;
  dismissErrorMessage: () => void;
  cancelConnectingProcess: () => void;
  toggleMeasurementTips: () => void;
  toggleMeasurementTutorial: () => void;
}

const EVENTS = {
  charge: events.CLICK_CHARGE_ON_BP_CONNECT_FAILED_POPUP,
  retry: events.CLICK_TRY_AGAIN_BP_CONNECT_FAILED_POPUP,
  cancel: events.CLICK_CANCEL_ON_BP_MEASURE_PAGE,
};

/** What lies over the page, if anything. Of several reasons the first here wins. */
export function useRD6Popup(pageState: PageState, props: PopupProps) {
  const { displayBatteryLevel, displayMeasurementTutorial, displayMeasurementTips } = props.session;
  const connection = useConnectionPopup({
    ...props,
    model: 'RD6',
    picture: <StillPicture Drawing={Charger} size={200} />,
    events: EVENTS,
  });
  if (connection) return connection;
  if (pageState === 'ready' && displayBatteryLevel) return <DeviceConnected model="RD6" />;

  const { startMeasurement: onStartMeasurement } = props;
  if (displayMeasurementTutorial) {
    return (
      <BpMeasurementTutorial
        playMusic={props.soundAllowed}
        onClose={props.toggleMeasurementTutorial}
        onStartMeasurement={onStartMeasurement}
      />
    );
  }
  if (displayMeasurementTips) {
    return <BpMeasurementTips onClose={props.toggleMeasurementTips} onStartMeasurement={onStartMeasurement} />;
  }
}
