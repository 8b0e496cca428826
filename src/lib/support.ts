import { SUPPORT_PHONE } from '#/platform/environments';
import { NativeUtils } from '#/platform/nativeUtils';

/** As texts write it. */
export const WRITTEN_SUPPORT_PHONE = SUPPORT_PHONE.replace(/^(\d{3})(\d{3})(\d{4})$/, '$1-$2-$3');

/** Opens the phone's dialler. */
export const callSupport = () => {
  NativeUtils.openPhoneDial(SUPPORT_PHONE).catch((error) => console.warn('dialler', error));
};
