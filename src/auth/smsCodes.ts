import { NativeUtils } from '#/platform/nativeUtils';
import { isAndroid } from '#/platform/os';
import { watchSmsCode } from '#/platform/smsCode';
import type { Dispatch } from '#/store/store';

let stopWatching = () => {};

export const stopReceivingCodes = () => stopWatching();

/** From now on the next text message's code goes to the form; one watcher at a time. */
export function receiveCodes(dispatch: Dispatch, signsIn: boolean) {
  stopWatching();
  stopWatching = watchSmsCode((code) =>
    dispatch({ type: 'LOGIN_FORM::ON_RECEIVE_VERIFICATION_CODE', event: { code }, signsIn }),
  );
  const tell = (isRetrieving: boolean) => dispatch({ type: 'LOGIN_FORM::WAIT_FOR_TEXT_MESSAGE', isRetrieving });
  NativeUtils.startSmsRetriever().then(
    () => tell(isAndroid()),
    (error) => {
      // The patient types the code.
      console.log('text message retriever', error);
      tell(false);
    },
  );
}
