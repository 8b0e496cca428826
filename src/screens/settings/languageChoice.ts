import { trackWithProperties } from '#/analytics/client';
import { CLICK_LANGUAGE_ITEM_ON_LANGUAGE_PAGE, PROPERTIES_SELECT_APP_LANGUAGE } from '#/analytics/events';
import { alertNetworkError } from '#/components/dialogs/alertNetworkError';
import { SafeAlert } from '#/components/dialogs/SafeAlert';
import { LANGUAGE_CODES, LANGUAGE_TAG } from '#/features/settings/appLanguage';
import { editUserLanguagePreference } from '#/features/settings/userProfileSlice';
import type { LanguageKey } from '#/i18n/languages';
import { t } from '#/i18n/translator';
import { canReload } from '#/platform/browserWindow';
import { restartApp } from '#/platform/phone';
import { storage } from '#/platform/storage';
import { whenStored } from '#/store/persistence';
import type { Thunk } from '#/store/store';

/** In the order of the page. Each is also the translator's key for the language's name. */
export const LANGUAGES = ['en', 'es', 'vn', 'zh', 'zh-Hant'] as const satisfies LanguageKey[];

export type OfferedLanguage = (typeof LANGUAGES)[number];

/** The back end is told meanwhile. */
const RESTART_DELAY = 500;

/** Every text and date is made anew in the language, so the app starts over. What isn't stored would be lost. */
export const restartInLanguage =
  (language: OfferedLanguage): Thunk<Promise<boolean>> =>
  async (dispatch) => {
    if (!(await canReload())) {
      dispatch(alertNetworkError);
      return false;
    }
    try {
      if ((await dispatch(whenStored())) === false) throw new Error('The phone may be full');
      await storage.setItem(LANGUAGE_TAG, language);
    } catch (error) {
      console.warn('language', error);
      SafeAlert.alert(t('Error'), t('Please try again in a few minutes'));
      return false;
    }
    setTimeout(() => void restartApp(), RESTART_DELAY);
    return true;
  };

export const switchLanguage =
  (language: OfferedLanguage): Thunk<Promise<void>> =>
  async (dispatch) => {
    trackWithProperties(CLICK_LANGUAGE_ITEM_ON_LANGUAGE_PAGE, { [PROPERTIES_SELECT_APP_LANGUAGE]: t(language) });
    // At once: the restart cuts requests off.
    if (await dispatch(restartInLanguage(language)))
      void dispatch(editUserLanguagePreference(LANGUAGE_CODES[language]));
  };
