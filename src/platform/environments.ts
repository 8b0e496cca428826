import { isAndroid } from '#/platform/os';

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
const production = {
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
};

export const SERVER_LIST: ServerEntry[] = [
  {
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
  },
  {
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
  },
  {
    ...production,
    key: 'gql-staging',
    label: 'Halvora Staging',
    hvRestUrlV2: setting(process.env.EXPO_PUBLIC_STAGING_HV_URL),
    wsRestUrlV2: setting(process.env.EXPO_PUBLIC_STAGING_HV_WS_HOST),
  },
  {
    ...production,
    key: 'gql-preview',
    label: 'Halvora Staging',
    hvRestUrlV2: setting(process.env.EXPO_PUBLIC_PREVIEW_HV_URL),
    wsRestUrlV2: setting(process.env.EXPO_PUBLIC_PREVIEW_HV_WS_HOST),
  },
  {
    ...production,
    key: 'gql-production',
    label: 'Halvora Prod',
    hvRestUrlV2: setting(process.env.EXPO_PUBLIC_PRODUCTION_HV_URL),
    wsRestUrlV2: setting(process.env.EXPO_PUBLIC_PRODUCTION_HV_WS_HOST),
  },
];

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

export const ORLIX_SDK_VERSION = setting(process.env.EXPO_PUBLIC_ORLIX_SDK_VERSION);

/** A placeholder for patients to whom the messaging service gave no key of their own. */
export const CHAT_AUTH_KEY = setting(process.env.EXPO_PUBLIC_CHAT_AUTH_KEY);

/** Telephone numbers and addresses that texts and buttons use. */
export const SUPPORT_PHONE = setting(process.env.EXPO_PUBLIC_SUPPORT_PHONE);
/** The programme's public web site. Its articles open inside the app. */
export const WEB_SITE = setting(process.env.EXPO_PUBLIC_WEB_SITE);
export const ARTICLE_LINK_PREFIX = `${WEB_SITE}/articles`;
/** Ends in a slash. */
export const TERMS_SITE = setting(process.env.EXPO_PUBLIC_TERMS_SITE);
export const SHOP_URL = setting(process.env.EXPO_PUBLIC_SHOP_URL);
export const SUPPLIES_CODE = setting(process.env.EXPO_PUBLIC_SUPPLIES_CODE);
export const APP_STORE_URL = setting(process.env.EXPO_PUBLIC_APP_STORE_URL);
/** Its patients are testers, also in production builds. */
export const TEST_ORGANIZATION = setting(process.env.EXPO_PUBLIC_TEST_ORGANIZATION);
