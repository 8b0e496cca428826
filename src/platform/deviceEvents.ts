import { DeviceEventEmitter } from 'react-native';

/** Hears every event that a native module raises under this name. Returns the function that ends it. */
export function onDeviceEvent<E>(name: string, listener: (event: E) => void): () => void {
  const subscription = DeviceEventEmitter.addListener(name, listener);
  return () => subscription.remove();
}

/** Raises an event as a native module does. */
export const raiseDeviceEvent = (name: string, event: object | string) => DeviceEventEmitter.emit(name, event);
