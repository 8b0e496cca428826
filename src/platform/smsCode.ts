import { DeviceEventEmitter } from 'react-native';

const SMS_CODE_EVENT = 'com.orlixlabs.util::smsCode';

/** Reports the code of each text message that the phone picks up. Returns the function that ends it. */
export const watchSmsCode = (onCode: (code: string) => void): (() => void) => {
  const subscription = DeviceEventEmitter.addListener(SMS_CODE_EVENT, (event: { code: string }) => onCode(event.code));
  return () => subscription.remove();
};

/** What the native module does when a message arrives; simulators and tests call it. */
export const receiveSmsCode = (code: string) => DeviceEventEmitter.emit(SMS_CODE_EVENT, { code });
