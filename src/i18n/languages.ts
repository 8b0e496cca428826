/** Several keys share a table: they are how phones name simplified Chinese and Vietnamese. */
const LANGUAGE_KEYS = ['en', 'es', 'zh', 'zh-Hans', 'zh-Hant', 'vn', 'en-VN', 'vi-VN'] as const;

export type LanguageKey = (typeof LANGUAGE_KEYS)[number];

export const isLanguageKey = (value: unknown): value is LanguageKey => LANGUAGE_KEYS.includes(value as LanguageKey);

/** The language's name in a form that browsers and date formats know. */
export const tagOf = (key: LanguageKey) => (key === 'vn' || key.endsWith('-VN') ? 'vi' : key);

const TRADITIONAL_CHINESE_REGIONS = ['TW', 'HK', 'MO'];

/** The language key for one language tag of the phone ("es-MX", "zh-Hant-HK"), if there is one. */
const matchTag = (tag: string): LanguageKey | undefined => {
  const [language, ...subtags] = tag.split(/[-_]/);
  const has = (subtag: string) => subtags.some((each) => each.toLowerCase() === subtag.toLowerCase());
  switch (language.toLowerCase()) {
    case 'en':
      return has('VN') ? 'en-VN' : 'en';
    case 'es':
      return 'es';
    case 'vi':
      return 'vi-VN';
    case 'zh':
      if (has('Hans')) return 'zh-Hans';
      return has('Hant') || TRADITIONAL_CHINESE_REGIONS.some(has) ? 'zh-Hant' : 'zh';
    default:
      return undefined;
  }
};

/** The best language for a phone with these preferred languages, the preferred one first. */
export const bestLanguage = (tags: string[]): LanguageKey => {
  for (const tag of tags) {
    const key = matchTag(tag);
    if (key) return key;
  }
  return 'en';
};
