import assert from 'node:assert/strict';
import { test } from 'node:test';
import { readSource, runSource } from '../run-source.js';
import { keepOwnSettings, requireNamedEnvironment, SOURCE } from '../settings.js';
import { everySetting, productFiles } from './support.mjs';

/** As the Expo commands leave an environment in which these came from `.env`. */
const withFromFile = (env, ...names) => ({ ...env, __EXPO_ENV_LOADED: JSON.stringify(names) });

const appWith = (env, android = false) => runSource(SOURCE, { imports: { './os': { isAndroid: () => android } }, env });

for (const [environment, apiKey, backEnd, analytics] of [
  ['development', 'DEVELOPMENT', 'DEVELOPMENT', 'TEST'],
  ['test', 'TEST', 'TEST', 'TEST'],
  ['staging', 'PRODUCTION', 'STAGING', 'TEST'],
  ['preview', 'PRODUCTION', 'PREVIEW', 'TEST'],
  ['production', 'PRODUCTION', 'PRODUCTION', 'PROD'],
]) {
  test(`a ${environment} build has its own key, back end and analytics project, and no other`, () => {
    const env = everySetting(environment);
    keepOwnSettings(env);
    const left = (pattern) => Object.keys(env).flatMap((name) => pattern.exec(name)?.[1] ?? []);
    assert.deepEqual(left(/_(DEVELOPMENT|TEST|PRODUCTION)_API_KEY$/), [apiKey]);
    assert.deepEqual(left(/_([A-Z]+)_HV_URL$/), [backEnd]);
    assert.deepEqual(left(/_TOKEN_IOS_(\w+)$/), [analytics]);

    const { defaultServer, MIXPANEL_API_TOKEN } = appWith(env, true);
    assert.equal(defaultServer.key, `gql-${environment}`);
    assert.equal(defaultServer.headers['x-api-key'], `<${apiKey}_API_KEY>`);
    assert.equal(defaultServer.hvRestUrlV2, `<${backEnd}_HV_URL>`);
    assert.equal(MIXPANEL_API_TOKEN, `<MIXPANEL_API_TOKEN_ANDROID_${analytics}>`);
  });
}

test('a store build stops with the name of each setting that is unset, blank or taken from a file', () => {
  const env = withFromFile(everySetting('production'), 'EXPO_PUBLIC_SUPPORT_PHONE');
  delete env.EXPO_PUBLIC_PRODUCTION_API_KEY;
  env.EXPO_PUBLIC_ANALYTICS_URL = ' ';
  assert.throws(
    () => keepOwnSettings(env),
    ({ message }) => {
      const named = message.match(/(?<=EXPO_PUBLIC_)\w+/g).sort();
      assert.deepEqual(named, ['ANALYTICS_URL', 'PRODUCTION_API_KEY', 'SUPPORT_PHONE']);
      return true;
    },
  );
});

test('an optional setting may be missing, and does not fall back to a file', () => {
  const env = withFromFile(everySetting('production'), 'EXPO_PUBLIC_TEST_ORGANIZATION');
  keepOwnSettings(env);
  assert.equal(appWith(env).TEST_ORGANIZATION, '');
});

test('a misspelt environment stops the build, and so does a release that names none', () => {
  assert.throws(() => keepOwnSettings(everySetting('prod')), /EXPO_PUBLIC_ENVIRONMENT must be one of/);
  const unnamed = withFromFile(everySetting('development'), 'EXPO_PUBLIC_ENVIRONMENT');
  assert.throws(() => requireNamedEnvironment(unnamed), /EXPO_PUBLIC_ENVIRONMENT/);
  requireNamedEnvironment(everySetting('development'));
});

test('no setting is read where the build does not look for it', () => {
  const elsewhere = productFiles().filter(
    (file) => file !== SOURCE && /process\.env\.EXPO_PUBLIC_(?!ENVIRONMENT\b)/.test(readSource(file)),
  );
  assert.deepEqual(elsewhere, []);
});

test('only a development build carries simulators, in browsers, too', () => {
  const asked = /process\.env\.EXPO_PUBLIC_ENVIRONMENT === 'development'\s*\?\s*require\('\.\/simulator\/[^']*'\)/g;
  const typed = /typeof import\('[^']*'\)|^import type .*$/gm;
  const carrying = productFiles()
    .filter((file) => !file.includes('platform/simulator/'))
    .filter((file) => /['/]simulator\//.test(readSource(file).replace(asked, '').replace(typed, '')));
  assert.deepEqual(carrying, []);
});
