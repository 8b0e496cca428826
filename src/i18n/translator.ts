import { setPageLanguage } from '#/platform/browserWindow';
import { preferredLanguages } from '#/platform/localization';
import { storage } from '#/platform/storage';
import { tuneDates } from './dates';
import { bestLanguage, isLanguageKey, type LanguageKey, tagOf } from './languages';

/** Texts by key; "daysOfWeek" alone is a group of texts, reached as "daysOfWeek.Monday". */
export interface LanguageTable {
  [key: string]: string | Record<string, string>;
}

type Values = Record<string, string | number>;

/**
 * Settings that stand inside texts, as {{supportPhone}}, {{shopUrl}} and {{suppliesCode}}. They are known before the
 * first text is shown, so callers needn't pass them.
 */
interface StandingValues {
  supportPhone: string;
  shopUrl: string;
  suppliesCode: string;
}

const RETRY_AFTER = 2000;

const english = () => import('./tables/en.json');
const simplifiedChinese = () => import('./tables/zh.json');
const vietnamese = () => import('./tables/vi.json');

const TABLES: Record<LanguageKey, () => Promise<{ default: LanguageTable }>> = {
  en: english,
  es: () => import('./tables/es.json'),
  zh: simplifiedChinese,
  'zh-Hans': simplifiedChinese,
  'zh-Hant': () => import('./tables/zh-Hant.json'),
  vn: vietnamese,
  'en-VN': vietnamese,
  'vi-VN': vietnamese,
};

const readStoredLanguage = async () => {
  try {
    const language = await storage.getItem('languageTag');
    console.debug('stored language', language);
    return language;
  } catch (error) {
    console.debug('stored language', error);
    return null;
  }
};

class Translator {
  /** The active language, exactly as chosen: "vi-VN" isn't turned into "vn". */
  locale: LanguageKey = 'en';
  /** The phone's own language. */
  defaultLocale: LanguageKey = 'en';
  /** The table in use, under its language. */
  translations: Partial<Record<LanguageKey, LanguageTable>> = {};
  private standingValues: Partial<StandingValues> = {};

  currentLocale() {
    return this.locale;
  }

  setStandingValues(values: StandingValues) {
    this.standingValues = values;
  }

  /** Sends for the table that `start` will ask for first, which also deals with a failure. */
  fetchAhead() {
    TABLES[bestLanguage(preferredLanguages())]().catch(() => {});
  }

  /** Takes the phone's language, then the one that the patient chose. Resolves when the language is settled. */
  async start() {
    const stored = readStoredLanguage();
    const tags = preferredLanguages();
    this.defaultLocale = bestLanguage(tags);
    console.debug('language', this.defaultLocale, tags);
    if (!(await this.use(this.defaultLocale))) {
      // Without any table the app would show its keys.
      while (!(await this.use('en'))) await new Promise((resolve) => setTimeout(resolve, RETRY_AFTER));
    }

    const chosen = await stored;
    if (isLanguageKey(chosen) && chosen !== this.locale) await this.use(chosen);
  }

  /**
   * The text for a key, with its {{placeholders}} filled. A key without a text is shown as it stands, and so are titles
   * of server records that pass through here; one that a record lacks shows nothing.
   */
  t(key: string | null | undefined, values: Values = {}): string {
    if (!key) return '';
    const text = this.lookUp(key);
    if (text === undefined) return key;
    if (!text.includes('{{')) return text;
    const known: Values = { ...this.standingValues, ...values };
    return text.replace(/\{\{(\w+)\}\}/g, (placeholder, name) =>
      Object.hasOwn(known, name) ? String(known[name]) : placeholder,
    );
  }

  private lookUp(key: string): string | undefined {
    let entry: unknown = this.translations[this.locale];
    for (const name of key.split('.')) {
      if (typeof entry !== 'object' || entry === null || !Object.hasOwn(entry, name)) return undefined;
      entry = (entry as Record<string, unknown>)[name];
    }
    return typeof entry === 'string' ? entry : undefined;
  }

  private async use(language: LanguageKey) {
    try {
      const table = (await TABLES[language]()).default;
      this.translations = { [language]: table };
      this.locale = language;
      tuneDates(language);
      setPageLanguage(tagOf(language));
      return true;
    } catch (error) {
      console.warn('language', language, error);
      return false;
    }
  }
}

/** The one translator of the app. */
export const translator = new Translator();

export const t = (key: string | null | undefined, values?: Values) => translator.t(key, values);
