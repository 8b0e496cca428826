import { onDeviceEvent } from '#/platform/deviceEvents';
import { DeviceSdkBridge } from './DeviceSdkBridge';

export interface DeviceEvent {
  /** The model, as the SDK writes it. */
  type: string;
  mac?: string;
  [key: string]: unknown;
}

/** What a device tells: an action and the fields that belong to it. */
export interface DeviceNotice {
  action: string;
  mac?: string;
  [key: string]: unknown;
}

interface Source {
  /** As the SDK writes them. */
  models: readonly string[];
  /** The names of the streams on which these models tell. */
  streams: readonly string[];
  /** The address of the patient's own device. Left out for a device that has none. */
  address?(): string | undefined;
}

interface Listeners {
  found(event: DeviceEvent): void;
  connected(event: DeviceEvent): void;
  connectFailed(event: DeviceEvent): void;
  disconnected(event: DeviceEvent): void;
  notified(notice: DeviceNotice): void;
  /** Someone else's device has connected. Nothing else is heard of it. */
  strangerConnected?(event: DeviceEvent): void;
}

const ADDRESS = /^[0-9A-F]{12}$/i;

/**
 * Hears what the SDK reports of the patient's own device. Events go to every listener of the app: those of other models
 * and of other addresses are left out here. An identifier of another kind, or none, tells nothing and is let through.
 * Returns the function that ends it all.
 */
export function listenToDevice({ models, streams, address }: Source, listeners: Listeners): () => void {
  const { OrlixDeviceManagerModule: manager } = DeviceSdkBridge;
  const isStranger = ({ mac = '' }: { mac?: string }) => address && ADDRESS.test(mac) && mac !== address();
  const hear = (name: string, own: Listeners['found'], stranger?: Listeners['found']) =>
    onDeviceEvent<DeviceEvent>(name, (event) => {
      if (models.includes(event.type)) (isStranger(event) ? stranger : own)?.(event);
    });
  const endings = [
    hear(manager.Event_Scan_Device, listeners.found),
    hear(manager.Event_Device_Connected, listeners.connected, listeners.strangerConnected),
    hear(manager.Event_Device_Connect_Failed, listeners.connectFailed),
    hear(manager.Event_Device_Disconnect, listeners.disconnected),
    ...[...new Set(streams)].map((stream) =>
      onDeviceEvent<DeviceNotice>(stream, (notice) => isStranger(notice) || listeners.notified(notice)),
    ),
  ];
  return () => {
    for (const end of endings) end();
  };
}
