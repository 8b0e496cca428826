import type { AppLanguageCode } from '#/api/userApi';
import { bestLanguage, isLanguageKey, type LanguageKey } from '#/i18n/languages';
import { preferredLanguages } from '#/platform/localization';
import { storage } from '#/platform/storage';

export const LANGUAGE_TAG = 'languageTag';

/** The server's code for each language of the phone. */
export const LANGUAGE_CODES: Record<LanguageKey, AppLanguageCode> = {
  en: 'EL',
  es: 'SP',
  zh: 'MN',
  'zh-Hans': 'MN',
  'zh-Hant': 'CT',
  vn: 'VN',
  'en-VN': 'VN',
  'vi-VN': 'VN',
};

/** The code of the language that the app is shown in, when the server holds another one. */
export async function languageToSend(appLanguage: { code?: string | null } | null | undefined) {
  const stored = await storage.getItem(LANGUAGE_TAG);
  const tag = isLanguageKey(stored) ? stored : bestLanguage(preferredLanguages());
  if (tag !== stored) await storage.setItem(LANGUAGE_TAG, tag);
  const code = LANGUAGE_CODES[tag];
  return appLanguage?.code === code ? null : code;
}
