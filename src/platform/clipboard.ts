import { setStringAsync } from 'expo-clipboard';

/** False where the system refused, as a browser may. */
export const copyText = (text: string): Promise<boolean> => setStringAsync(text).catch(() => false);
