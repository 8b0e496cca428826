import { type ReactNode, useState } from 'react';
import { track } from '#/analytics/client';
import { CLICK_TRY_AGAIN_ON_CHARGE_POPUP } from '#/analytics/events';
import { MessageModalBody } from '#/components/dialogs/MessageModalBody';
import { pageStateOf, type SessionState } from '#/devices/sessions/sessionState';
import { ChargeHelp } from '#/screens/devices/AddDevicePopups';
import { ConnectFailed, DeviceConnecting } from './ConnectionPopups';

interface ConnectionPopupProps {
  model: string;
  /** How the device hangs on its charger. */
  picture: ReactNode;
  session: SessionState;
  /** The usage events of "How to charge device?", "Try again" and "Cancel". */
  events: { charge: string; retry: string; cancel: string };
  dismissErrorMessage: () => void;
  cancelConnectingProcess: () => void;
}

/** What lies over the page of a device that is charged by cable, while it isn't ready. The first reason here wins. */
export function useConnectionPopup({ model, picture, session, events, ...operations }: ConnectionPopupProps) {
  const { errorMessage } = session;
  const [viewChargeTips, setViewChargeTips] = useState(false);
  const retry = (event: string) => () => {
    track(event);
    setViewChargeTips(false);
    operations.dismissErrorMessage();
  };

  if (viewChargeTips) return <ChargeHelp picture={picture} onTryAgain={retry(CLICK_TRY_AGAIN_ON_CHARGE_POPUP)} />;
  if (errorMessage?.connectFailed) {
    const showChargeTips = () => {
      track(events.charge);
      setViewChargeTips(true);
    };
    return <ConnectFailed onHowToCharge={showChargeTips} onRetry={retry(events.retry)} />;
  }
  if (errorMessage) return <MessageModalBody {...errorMessage} onPress={operations.dismissErrorMessage} />;
  if (pageStateOf(session) !== 'connecting') return null;
  const cancel = () => {
    track(events.cancel);
    operations.cancelConnectingProcess();
  };
  return <DeviceConnecting model={model} onCancel={cancel} />;
}
