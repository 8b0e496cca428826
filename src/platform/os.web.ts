/** Browsers take the iOS branch, unless the console of a development build has chosen Android's. */
export const isAndroid: () => boolean =
  process.env.EXPO_PUBLIC_ENVIRONMENT === 'development'
    ? require('./simulator/android/phone').isAndroidChosen
    : () => false;

export const isBrowser = () => true;
