import { trackWithProperties } from '#/analytics/client';
import { CLICK_LANGUAGE_ITEM_ON_LANGUAGE_PAGE, PROPERTIES_SELECT_APP_LANGUAGE } from '#/analytics/events';
import { alertNetworkError } from '#/components/dialogs/alertNetworkError';
import { LANGUAGE_CODES, LANGUAGE_TAG } from '#/features/settings/appLanguage';
import { editUserLanguagePreference } from '#/features/settings/userProfileSlice';
import type { LanguageKey } from '#/i18n/languages';
import { t } from '#/i18n/translator';
import { canReload } from '#/platform/browserWindow';
import { restartApp } from '#/platform/phone';
import { storage } from '#/platform/storage';
import type { Thunk } from '#/store/store';

/** In the order of the page. Each is also the translator's key for the language's name. */
export const LANGUAGES = ['en', 'es', 'vn', 'zh', 'zh-Hant'] as const satisfies LanguageKey[];

export type OfferedLanguage = (typeof LANGUAGES)[number];

/** What has changed on the way here is written by then. */
const RESTART_DELAY = 500;

/** Every text and date is made anew in the language, so the app starts over. */
export async function restartInLanguage(language: OfferedLanguage) {
  if (!(await canReload())) {
    alertNetworkError();
    return false;
  }
  storage.setItem(LANGUAGE_TAG, language).catch((error) => console.warn('language', error));
  setTimeout(() => void restartApp(), RESTART_DELAY);
  return true;
}

export const switchLanguage =
  (language: OfferedLanguage): Thunk<Promise<void>> =>
  async (dispatch) => {
    trackWithProperties(CLICK_LANGUAGE_ITEM_ON_LANGUAGE_PAGE, { [PROPERTIES_SELECT_APP_LANGUAGE]: t(language) });
    // At once: the restart cuts requests off.
    if (await restartInLanguage(language)) void dispatch(editUserLanguagePreference(LANGUAGE_CODES[language]));
  };
