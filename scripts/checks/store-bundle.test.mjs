// Bundles for iOS as the store's build does, on a machine that holds the settings of every environment.
import assert from 'node:assert/strict';
import { readFileSync } from 'node:fs';
import { test } from 'node:test';
import { allSettings, settingsOf } from '../settings.js';
import { everySetting, expo, filesIn, markOf } from './support.mjs';

const OUTPUT = 'build/ios';
const bundle = (env) => expo(['export', '--platform', 'ios', '--output-dir', OUTPUT, '--max-workers', '4'], env);

// `everySetting` gives each setting a mark as its value. The `undefined` that follows overrides
// one of them, and Node leaves an undefined entry out of the child's environment, so for the build
// this setting exists in a file at most.
test('a setting that only .env has stops the build', () => {
  const { ok, output } = bundle({ ...everySetting('production'), EXPO_PUBLIC_SUPPORT_PHONE: undefined });
  assert.equal(ok, false);
  assert.match(output, /EXPO_PUBLIC_SUPPORT_PHONE/);
});

test('a release that names no environment stops', () => {
  const { ok, output } = bundle({ EXPO_PUBLIC_ENVIRONMENT: undefined });
  assert.equal(ok, false);
  assert.match(output, /needs EXPO_PUBLIC_ENVIRONMENT/);
});

test('the bundle holds the settings of production, and nothing of other environments or of .env', () => {
  const { ok, output } = bundle(everySetting('production'));
  assert.ok(ok, output);
  // Hermes bytecode is binary. Read as latin1, each byte becomes one character, so plain ASCII
  // text can still be searched for in it.
  const code = filesIn(OUTPUT)
    .filter((file) => file.endsWith('.hbc'))
    .map((file) => readFileSync(file, 'latin1'))
    .join();
  // A setting counts as held when its value is found, not its name: for
  // `EXPO_PUBLIC_ANALYTICS_URL` that is ANALYTICS_URL in angle brackets.
  const held = allSettings().filter((name) => code.includes(markOf(name)));

  // Without these, a bundle in which no mark could be found would pass the next check.
  for (const name of ['PRODUCTION_API_KEY', 'PRODUCTION_HV_URL', 'MIXPANEL_API_TOKEN_IOS_PROD', 'ANALYTICS_URL']) {
    assert.ok(held.includes(`EXPO_PUBLIC_${name}`), `${name} is missing`);
  }
  const own = settingsOf('production');
  // The name is tested as well, so a staging setting fails even if `settingsOf` lists it for
  // production.
  assert.deepEqual(
    held.filter((name) => !own.includes(name) || /DEVELOPMENT|STAGING|PREVIEW|SANDBOX/.test(name)),
    [],
  );
  assert.ok(!code.includes('localhost:4200'), 'it names the local back end');
  assert.ok(!code.includes('lost link'), 'it carries the simulated devices');
  assert.ok(!code.includes('Simulated meeting'), 'it carries the simulated meeting');
});
