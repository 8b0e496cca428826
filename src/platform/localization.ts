import { getCalendars, getLocales } from 'expo-localization';

/** The phone's languages as full tags ("es-MX"), the preferred one first. */
export const preferredLanguages = (): string[] => getLocales().map((locale) => locale.languageTag);

/** The name of the phone's time zone. Dates keep the one in which the app has started, until it starts anew. */
export const timeZone = () => getCalendars()[0].timeZone;
