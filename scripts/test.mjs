// `npm test`: everything that must hold, from a fresh clone. Ends with the runners' own figures.
import { installChromium, installPackages, run } from './setup.mjs';

await installPackages();
await installChromium();

const total = { passed: 0, failed: 0 };
const failedSteps = [];

/** Where each runner's summary has its figures. */
const JEST = { passed: /^Tests:.*?(\d+) passed/gm, failed: /^Tests:.*?(\d+) failed/gm };
const NODE = { passed: /^ℹ pass (\d+)/gm, failed: /^ℹ fail (\d+)/gm };
const PLAYWRIGHT = { passed: /^\s+(\d+) passed/gm, failed: /^\s+(\d+) failed/gm };

const figure = (output, pattern) =>
  pattern ? [...output.matchAll(pattern)].reduce((sum, match) => sum + Number(match[1]), 0) : 0;

/**
 * Says whether the step held. Its output comes in one piece when it has ended, unless it runs `alone`. A step without
 * tests of its own passes nothing; one that breaks without figures counts as one failure.
 */
async function step(title, [command, ...args], { figures = {}, env, alone = false } = {}) {
  const start = Date.now();
  console.log(`── ${title} …`);
  const { code, output } = await run(command, args, env, { quiet: !alone });
  const verdict = `── ${title}: ${code === 0 ? 'ok' : 'FAILED'} (${Math.round((Date.now() - start) / 1000)} s)\n`;
  console.log(alone ? verdict : `\n── ${title}\n${output}${verdict}`);

  total.passed += figure(output, figures.passed);
  total.failed += figure(output, figures.failed) || (code === 0 ? 0 : 1);
  if (code !== 0) failedSteps.push(title);
  return code === 0;
}

const check = (title, name) =>
  step(title, ['node', '--test', '--test-reporter=spec', `scripts/checks/${name}.test.mjs`], { figures: NODE });

const bundle = (title, platform, folder) =>
  step(title, ['npx', 'expo', 'export', '--platform', platform, '--output-dir', folder, '--max-workers', '4'], {
    env: { EXPO_PUBLIC_ENVIRONMENT: 'development' },
  });

async function quickSteps() {
  await step('lint', ['npx', 'biome', 'ci', '.']);
  await step('lint: the ladder', ['node', 'scripts/ladder.mjs']);
  await step('types', ['npx', 'tsc', '--noEmit']);
  await check('settings', 'settings');
  await check('phone shells', 'shells');
}

/** One after the other: each takes several cores and much memory. Says whether the browser's is there. */
async function bundles() {
  const browser = await bundle('browser bundle', 'web', 'dist');
  await bundle('Android bundle', 'android', 'build/android');
  await check('iOS bundle, as for the store', 'store-bundle');
  return browser;
}

const [browserBundle] = await Promise.all([
  bundles(),
  step('unit tests', ['npx', 'jest', '--ci', '--maxWorkers=60%'], { figures: JEST }),
  quickSteps(),
]);
// They have the machine to themselves: the app's own timers run in real time there.
if (browserBundle) await step('browser tests', ['npx', 'playwright', 'test'], { figures: PLAYWRIGHT, alone: true });

if (failedSteps.length > 0) console.log(`Failed: ${failedSteps.join(', ')}`);
console.log(`\n${total.passed} passed, ${total.failed} failed`);
process.exitCode = total.failed === 0 ? 0 : 1;
