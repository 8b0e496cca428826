import { useState } from 'react';
import { track } from '#/analytics/client';
import * as events from '#/analytics/events';
import { MessageModalBody } from '#/components/dialogs/MessageModalBody';
import type { MeasureWithRD6State, PageState } from '#/devices/sessions/rd6/rd6State';
import { ChargeTips, ConnectFailed, DeviceConnected, DeviceConnecting } from '../shared/ConnectionPopups';
import { StillPicture } from '../shared/MovingPicture';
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

/** What lies over the page, if anything. Of several reasons the first here wins. */
export function useRD6Popup(pageState: PageState, props: PopupProps) {
  const { errorMessage, displayBatteryLevel, displayMeasurementTutorial, displayMeasurementTips } = props.session;
  const [viewChargeTips, setViewChargeTips] = useState(false);

  if (viewChargeTips) {
    const retry = () => {
      track(events.CLICK_TRY_AGAIN_ON_CHARGE_POPUP);
      setViewChargeTips(false);
      props.dismissErrorMessage();
    };
    return <ChargeTips picture={<StillPicture Drawing={Charger} size={200} />} onRetry={retry} />;
  }
  if (errorMessage?.connectFailed) {
    const showChargeTips = () => {
      track(events.CLICK_CHARGE_ON_BP_CONNECT_FAILED_POPUP);
      setViewChargeTips(true);
    };
    const retry = () => {
      track(events.CLICK_TRY_AGAIN_BP_CONNECT_FAILED_POPUP);
      props.dismissErrorMessage();
    };
    return <ConnectFailed onHowToCharge={showChargeTips} onRetry={retry} />;
  }
  if (errorMessage) return <MessageModalBody {...errorMessage} onPress={props.dismissErrorMessage} />;
  if (pageState === 'connecting') {
    const cancel = () => {
      track(events.CLICK_CANCEL_ON_BP_MEASURE_PAGE);
      props.cancelConnectingProcess();
    };
    return <DeviceConnecting model="RD6" onCancel={cancel} />;
  }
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
