import { loadAsync } from 'expo-font';

/** Until the fonts are there, texts show in the phone's own. */
export const loadFonts = () =>
  loadAsync({
    'NotoSans-Regular': require('@expo-google-fonts/noto-sans/400Regular/NotoSans_400Regular.ttf'),
    'NotoSans-Bold': require('@expo-google-fonts/noto-sans/700Bold/NotoSans_700Bold.ttf'),
  }).catch((error) => console.warn('fonts', error));

/** A phone has them with the app. */
export const fetchFonts = () => {};
