// Every setting of the app. The build runs this file to learn which of them its environment needs, stops when one is
// missing and leaves all others out (scripts/settings.js).
import { isAndroid } from './os';

export type Environment = 'development' | 'test' | 'staging' | 'preview' | 'production';

export interface ServerEntry {
  key: string;
  type: string;
  label: string;
  /** The GraphQL endpoint. */
  url: string;
  headers: { 'x-api-key': string; origin: string };
  restUrl: string;
  articlesRestUrl: string;
  /** Host names of the notification sockets, without a scheme. */
  wsRestUrl: string;
  dexcomUrl: string;
  hvRestUrlV2: string;
  wsRestUrlV2: string;
}

const setting = (value: string | undefined) => value ?? '';
/** A store build may go without it. */
const optional = setting;

export const ENVIRONMENT = setting(process.env.EXPO_PUBLIC_ENVIRONMENT) as Environment;

const environment = (name: Environment) => ({
  bundleIdentifier: 'com.orlixlabs.pelbrook',
  appName: 'Halvora',
  availableServers: [`gql-${name}`],
  defaultServer: `gql-${name}`,
});

export const ENVIRONMENTS = {
  development: environment('development'),
  test: environment('test'),
  staging: environment('staging'),
  preview: environment('preview'),
  production: environment('production'),
};

const cgmLogin = (service: string | undefined) =>
  `${setting(service)}/v2/oauth2/login?client_id=${setting(process.env.EXPO_PUBLIC_CGM_CLIENT_ID)}`;

/** Staging and preview builds share these with production and bring only a product back end of their own. */
const production = () => ({
  type: 'graphql',
  url: setting(process.env.EXPO_PUBLIC_PRODUCTION_GRAPHQL_URL),
  headers: {
    'x-api-key': setting(process.env.EXPO_PUBLIC_PRODUCTION_API_KEY),
    origin: setting(process.env.EXPO_PUBLIC_PRODUCTION_ORIGIN),
  },
  restUrl: setting(process.env.EXPO_PUBLIC_PRODUCTION_REST_URL),
  articlesRestUrl: setting(process.env.EXPO_PUBLIC_PRODUCTION_ARTICLES_URL),
  wsRestUrl: setting(process.env.EXPO_PUBLIC_PRODUCTION_WS_HOST),
  dexcomUrl: cgmLogin(process.env.EXPO_PUBLIC_CGM_URL),
});

const SERVERS: Record<Environment, () => ServerEntry> = {
  development: () => ({
    key: 'gql-development',
    type: 'graphql',
    label: 'Halvora Dev',
    url: setting(process.env.EXPO_PUBLIC_DEVELOPMENT_GRAPHQL_URL),
    headers: {
      'x-api-key': setting(process.env.EXPO_PUBLIC_DEVELOPMENT_API_KEY),
      origin: setting(process.env.EXPO_PUBLIC_DEVELOPMENT_ORIGIN),
    },
    restUrl: setting(process.env.EXPO_PUBLIC_DEVELOPMENT_REST_URL),
    articlesRestUrl: setting(process.env.EXPO_PUBLIC_DEVELOPMENT_HV_URL),
    wsRestUrl: setting(process.env.EXPO_PUBLIC_DEVELOPMENT_WS_HOST),
    dexcomUrl: cgmLogin(process.env.EXPO_PUBLIC_CGM_SANDBOX_URL),
    hvRestUrlV2: setting(process.env.EXPO_PUBLIC_DEVELOPMENT_HV_URL),
    wsRestUrlV2: setting(process.env.EXPO_PUBLIC_DEVELOPMENT_HV_WS_HOST),
  }),
  test: () => ({
    key: 'gql-test',
    type: 'graphql',
    label: 'Halvora Test',
    url: setting(process.env.EXPO_PUBLIC_TEST_GRAPHQL_URL),
    headers: {
      'x-api-key': setting(process.env.EXPO_PUBLIC_TEST_API_KEY),
      origin: setting(process.env.EXPO_PUBLIC_TEST_ORIGIN),
    },
    restUrl: setting(process.env.EXPO_PUBLIC_TEST_REST_URL),
    articlesRestUrl: setting(process.env.EXPO_PUBLIC_TEST_ARTICLES_URL),
    wsRestUrl: setting(process.env.EXPO_PUBLIC_TEST_WS_HOST),
    dexcomUrl: cgmLogin(process.env.EXPO_PUBLIC_CGM_URL),
    hvRestUrlV2: setting(process.env.EXPO_PUBLIC_TEST_HV_URL),
    wsRestUrlV2: setting(process.env.EXPO_PUBLIC_TEST_WS_HOST),
  }),
  staging: () => ({
    ...production(),
    key: 'gql-staging',
    label: 'Halvora Staging',
    hvRestUrlV2: setting(process.env.EXPO_PUBLIC_STAGING_HV_URL),
    wsRestUrlV2: setting(process.env.EXPO_PUBLIC_STAGING_HV_WS_HOST),
  }),
  preview: () => ({
    ...production(),
    key: 'gql-preview',
    label: 'Halvora Staging',
    hvRestUrlV2: setting(process.env.EXPO_PUBLIC_PREVIEW_HV_URL),
    wsRestUrlV2: setting(process.env.EXPO_PUBLIC_PREVIEW_HV_WS_HOST),
  }),
  production: () => ({
    ...production(),
    key: 'gql-production',
    label: 'Halvora Prod',
    hvRestUrlV2: setting(process.env.EXPO_PUBLIC_PRODUCTION_HV_URL),
    wsRestUrlV2: setting(process.env.EXPO_PUBLIC_PRODUCTION_HV_WS_HOST),
  }),
};

/** A build knows the server of its own environment and no other. */
export const SERVER_LIST: ServerEntry[] = ENVIRONMENT in SERVERS ? [SERVERS[ENVIRONMENT]()] : [];

export const defaultServer = SERVER_LIST.find((entry) => entry.key === ENVIRONMENTS[ENVIRONMENT]?.defaultServer);

const analyticsTokens =
  ENVIRONMENT === 'production'
    ? {
        android: process.env.EXPO_PUBLIC_MIXPANEL_API_TOKEN_ANDROID_PROD,
        ios: process.env.EXPO_PUBLIC_MIXPANEL_API_TOKEN_IOS_PROD,
      }
    : {
        android: process.env.EXPO_PUBLIC_MIXPANEL_API_TOKEN_ANDROID_TEST,
        ios: process.env.EXPO_PUBLIC_MIXPANEL_API_TOKEN_IOS_TEST,
      };

export const MIXPANEL_API_TOKEN = setting(isAndroid() ? analyticsTokens.android : analyticsTokens.ios);
/** Where usage events go. */
export const ANALYTICS_URL = setting(process.env.EXPO_PUBLIC_ANALYTICS_URL);

/** The source of the device SDK's build. */
export const ORLIX_SDK_VERSION = optional(process.env.EXPO_PUBLIC_ORLIX_SDK_VERSION);

/** Calibrates the audio-jack meter for the programme's test strips: sixty hexadecimal digits that come with them. */
export const STRIP_CODE = setting(process.env.EXPO_PUBLIC_STRIP_CODE);
/** The folder with that meter's tutorial videos. Ends in a slash. */
export const TUTORIAL_VIDEOS_URL = setting(process.env.EXPO_PUBLIC_TUTORIAL_VIDEOS_URL);

/** A placeholder for patients to whom the messaging service gave no key of their own. */
export const CHAT_AUTH_KEY = setting(process.env.EXPO_PUBLIC_CHAT_AUTH_KEY);
/** The messaging service, where that isn't the one that its client knows. */
export const MESSAGING_URL = optional(process.env.EXPO_PUBLIC_MESSAGING_URL);
/** Fetches web pages for link previews in a browser, which may not fetch foreign pages itself. */
export const PAGE_READER_URL = optional(process.env.EXPO_PUBLIC_PAGE_READER_URL);

/** Telephone numbers and addresses that texts and buttons use. */
export const SUPPORT_PHONE = setting(process.env.EXPO_PUBLIC_SUPPORT_PHONE);
/** The programme's public web site. Its articles open inside the app. */
const WEB_SITE = setting(process.env.EXPO_PUBLIC_WEB_SITE);
export const ARTICLE_LINK_PREFIX = `${WEB_SITE}/articles`;
/** Ends in a slash. */
export const TERMS_SITE = setting(process.env.EXPO_PUBLIC_TERMS_SITE);
export const SHOP_URL = setting(process.env.EXPO_PUBLIC_SHOP_URL);
export const SUPPLIES_CODE = setting(process.env.EXPO_PUBLIC_SUPPLIES_CODE);
/** The app's listing in the store of this phone. */
export const APP_STORE_URL = setting(
  isAndroid() ? process.env.EXPO_PUBLIC_PLAY_STORE_URL : process.env.EXPO_PUBLIC_APP_STORE_URL,
);
export const STORE_REVIEW_URL = setting(process.env.EXPO_PUBLIC_STORE_REVIEW_URL);
/** Tells the newest version in the store, in the form of the App Store's lookup. */
export const STORE_LOOKUP_URL = optional(process.env.EXPO_PUBLIC_STORE_LOOKUP_URL);
/** Where the successor app is to be had when the back end names no place. */
export const NEW_APP_URL = setting(process.env.EXPO_PUBLIC_NEW_APP_URL);
/** Questions and answers; links that leave it open outside the app. */
export const FAQ_SITE = setting(process.env.EXPO_PUBLIC_FAQ_SITE);
/** Its patients are testers, also in production builds. */
export const TEST_ORGANIZATION = optional(process.env.EXPO_PUBLIC_TEST_ORGANIZATION);
/** The service that completes street addresses. */
export const PLACES_URL = setting(process.env.EXPO_PUBLIC_PLACES_URL);
export const PLACES_API_KEY = setting(process.env.EXPO_PUBLIC_PLACES_API_KEY);
/** How the video service's short links and pages begin, each up to a slash. They may play inside an article. */
export const VIDEO_LINK_PREFIXES = [
  setting(process.env.EXPO_PUBLIC_VIDEO_SHORT_LINK_PREFIX),
  setting(process.env.EXPO_PUBLIC_VIDEO_SITE_PREFIX),
];
