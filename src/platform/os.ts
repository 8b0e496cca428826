import { Platform } from 'react-native';

/** The app knows two branches: Android's and the other one, which iOS and browsers share. */
export const isAndroid = () => Platform.OS === 'android';

/** Only for facilities that a browser lacks altogether. Texts and rules never ask this. */
export const isBrowser = () => Platform.OS === 'web';
