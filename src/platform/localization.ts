import { getLocales } from 'expo-localization';

/** The phone's languages as full tags ("es-MX"), the preferred one first. */
export const preferredLanguages = (): string[] => getLocales().map((locale) => locale.languageTag);
