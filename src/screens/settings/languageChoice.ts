import { trackWithProperties } from '#/analytics/client';
import { CLICK_LANGUAGE_ITEM_ON_LANGUAGE_PAGE, PROPERTIES_SELECT_APP_LANGUAGE } from '#/analytics/events';
import { LANGUAGE_CODES, LANGUAGE_TAG } from '#/features/settings/appLanguage';
import { editUserLanguagePreference } from '#/features/settings/userProfileSlice';
import type { LanguageKey } from '#/i18n/languages';
import { t } from '#/i18n/translator';
import { restartApp } from '#/platform/phone';
import { storage } from '#/platform/storage';
import type { Thunk } from '#/store/store';

/** In the order of the page. Each is also the translator's key for the language's name. */
export const LANGUAGES = ['en', 'es', 'vn', 'zh', 'zh-Hant'] as const satisfies LanguageKey[];

export type OfferedLanguage = (typeof LANGUAGES)[number];

/** What has changed on the way here is written by then. */
const RESTART_DELAY = 500;

/** Every text and date is made anew in the language, so the app starts over. */
export function restartInLanguage(language: OfferedLanguage) {
  storage.setItem(LANGUAGE_TAG, language).catch((error) => console.warn('language', error));
  setTimeout(() => void restartApp(), RESTART_DELAY);
}

export const switchLanguage =
  (language: OfferedLanguage): Thunk<void> =>
  (dispatch) => {
    trackWithProperties(CLICK_LANGUAGE_ITEM_ON_LANGUAGE_PAGE, { [PROPERTIES_SELECT_APP_LANGUAGE]: t(language) });
    // Before the restart, which would cut the request off.
    void dispatch(editUserLanguagePreference(LANGUAGE_CODES[language]));
    restartInLanguage(language);
  };
