import { onDeviceEvent } from '#/platform/deviceEvents';
import { DeviceSdkBridge } from './DeviceSdkBridge';

interface DeviceEvent {
  /** The model, as the SDK writes it. */
  type: string;
  mac?: string;
}

/** What a device tells: an action and the fields that belong to it. */
export interface DeviceNotice {
  action: string;
  [key: string]: unknown;
}

interface Listeners {
  found(mac: string | undefined): void;
  connected(mac: string | undefined): void;
  connectFailed(): void;
  disconnected(mac: string | undefined): void;
  notified(notice: DeviceNotice): void;
}

/**
 * Hears what the SDK reports of one model, and what its devices tell on their stream. Events go to every listener of
 * the app: those of other models are left out here. Returns the function that ends it all.
 */
export function listenToDevice(model: string, stream: string, listeners: Listeners): () => void {
  const { OrlixDeviceManagerModule: manager } = DeviceSdkBridge;
  const ofModel = (listener: (mac: string | undefined) => void) => (event: DeviceEvent) => {
    if (event.type === model) listener(event.mac);
  };
  const endings = [
    onDeviceEvent(manager.Event_Scan_Device, ofModel(listeners.found)),
    onDeviceEvent(manager.Event_Device_Connected, ofModel(listeners.connected)),
    onDeviceEvent(manager.Event_Device_Connect_Failed, ofModel(listeners.connectFailed)),
    onDeviceEvent(manager.Event_Device_Disconnect, ofModel(listeners.disconnected)),
    onDeviceEvent(stream, listeners.notified),
  ];
  return () => {
    for (const end of endings) end();
  };
}

/** Someone else's device of the same model. An identifier of another kind, or none, tells nothing. */
export const isOtherDevice = (mac: string | undefined, own: string | undefined) =>
  mac !== undefined && /^[0-9A-F]{12}$/i.test(mac) && mac !== own;
