// `npm run bench`: ratios measured in one run. It judges nothing and fails nothing.
import { spawnSync } from 'node:child_process';
import { mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { inBrowser } from './browser.ts';
import { measureStart } from './start.ts';
import { measureCoveredHome, measurePages } from './tabs.ts';

const BUILD = 'build/bench';
const RESULTS = `${BUILD}/results.txt`;

/**
 * The child processes learn from BENCH_REPORT to append their lines to the results file; what Jest
 * prints is not shown.
 */
const environment = { ...process.env, EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', BENCH_REPORT: RESULTS };

function expo(...args: string[]) {
  const { status, stderr } = spawnSync('npx', ['expo', ...args], { env: environment, encoding: 'utf8' });
  if (status !== 0) throw new Error(`expo ${args[0]} failed:\n${stderr}`);
}

/**
 * The folder is cleared first, so that no result of an earlier run is mixed in. The app must be
 * exported before the empty page is made, which is cut from the app's own index.html.
 */
function buildApps() {
  rmSync(BUILD, { recursive: true, force: true });
  mkdirSync(`${BUILD}/empty`, { recursive: true });
  writeFileSync(RESULTS, '');
  expo('export', '--platform', 'web', '--output-dir', `${BUILD}/app`);
  const bundle = ['--bundle-output', `${BUILD}/empty/index.js`, '--assets-dest', `${BUILD}/empty`];
  expo('export:embed', '--platform', 'web', '--dev', 'false', '--entry-file', 'bench/empty.tsx', ...bundle);
  const page = readFileSync(`${BUILD}/app/index.html`, 'utf8');
  // The `s` flag lets the dot cross line ends, and the lazy `.*?` stops at the nearest closing
  // tag, so what stands between two scripts is kept.
  const withoutScripts = page.replace(/<script.*?<\/script>/gs, '');
  const body = withoutScripts.replace('</body>', '<script src="/index.js" defer></script></body>');
  writeFileSync(`${BUILD}/empty/index.html`, body);
}

buildApps();
// `environment` is a copy for child processes. The browser's measures run in this process, so
// `report` finds the file only if it's set here too.
process.env.BENCH_REPORT = RESULTS;
await inBrowser(`${BUILD}/app`, `${BUILD}/empty`, measureStart, measurePages, measureCoveredHome);
// The call waits for Jest to end, so its lines are in the file when it is read below.
spawnSync('npx', ['jest', '--config', 'bench/jest.config.js'], { env: environment });
console.log(`\nRatios against the same work without the app, lower is better:\n${readFileSync(RESULTS, 'utf8')}`);
