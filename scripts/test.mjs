// `npm test`: everything that must hold, from a fresh clone. Ends with the runners' own figures.
import { installChromium, installPackages, run } from './setup.mjs';

await installPackages();
await installChromium();

const total = { passed: 0, failed: 0 };

/** Adds up the figures of a runner's summary; a runner that broke without figures counts as a failure. */
function count({ code, output }, passed, failed) {
  const figure = (pattern) => [...output.matchAll(pattern)].reduce((sum, match) => sum + Number(match[1]), 0);
  const failures = figure(failed);
  total.passed += figure(passed);
  total.failed += code !== 0 && failures === 0 ? 1 : failures;
}

async function step(title, command, args, env) {
  const start = Date.now();
  console.log(`\n── ${title}`);
  const result = await run(command, args, env);
  console.log(`── ${title}: ${result.code === 0 ? 'ok' : 'FAILED'} (${Math.round((Date.now() - start) / 1000)} s)`);
  return result;
}

/** A step without tests of its own fails the run, but passes nothing. */
const check = (result) => {
  if (result.code !== 0) total.failed += 1;
};

check(await step('lint', 'npx', ['biome', 'ci', '.']));
check(await step('types', 'npx', ['tsc', '--noEmit']));
count(await step('unit tests', 'npx', ['jest', '--ci']), /^Tests:.*?(\d+) passed/gm, /^Tests:.*?(\d+) failed/gm);
check(
  await step('Android bundle', 'npx', ['expo', 'export', '--platform', 'android', '--output-dir', 'build/android']),
);
const browser = await step('browser bundle', 'npx', ['expo', 'export', '--platform', 'web', '--output-dir', 'dist']);
check(browser);
if (browser.code === 0) {
  count(await step('browser tests', 'npx', ['playwright', 'test']), /^\s+(\d+) passed/gm, /^\s+(\d+) failed/gm);
}

console.log(`\n${total.passed} passed, ${total.failed} failed`);
process.exit(total.failed === 0 ? 0 : 1);
