// `npm run bench`: ratios measured in one run. It judges nothing and fails nothing.
import { spawnSync } from 'node:child_process';
import { mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { extname, join } from 'node:path';
import { gzipSync } from 'node:zlib';
import { chromium } from '@playwright/test';
import { findChromium } from '../scripts/setup.mjs';
import { compare, report } from './report.ts';

const BUILD = 'build/bench';
const RESULTS = `${BUILD}/results.txt`;

const environment = { ...process.env, EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', BENCH_REPORT: RESULTS };
const expo = (...args: string[]) => spawnSync('npx', ['expo', ...args], { env: environment, encoding: 'utf8' });

function buildApps() {
  rmSync(BUILD, { recursive: true, force: true });
  mkdirSync(`${BUILD}/empty`, { recursive: true });
  writeFileSync(RESULTS, '');
  expo('export', '--platform', 'web', '--output-dir', `${BUILD}/app`);
  const bundle = ['--bundle-output', `${BUILD}/empty/index.js`, '--assets-dest', `${BUILD}/empty`];
  expo('export:embed', '--platform', 'web', '--dev', 'false', '--entry-file', 'bench/empty.tsx', ...bundle);
  const page = readFileSync(`${BUILD}/app/index.html`, 'utf8');
  const withoutScripts = page.replace(/<script[^>]*src=[^>]*><\/script>/g, '');
  const body = withoutScripts.replace('</body>', '<script src="/index.js" defer></script></body>');
  writeFileSync(`${BUILD}/empty/index.html`, body);
}

const TYPES: Record<string, string> = { '.html': 'text/html', '.js': 'text/javascript' };

/** Serves a folder compressed, as a web server would. */
async function serve(folder: string) {
  const server = createServer((request, response) => {
    const path = request.url === '/' ? '/index.html' : decodeURIComponent((request.url ?? '').split('?')[0]);
    try {
      const body = gzipSync(readFileSync(join(folder, path)));
      response.writeHead(200, {
        'Content-Type': TYPES[extname(path)] ?? 'application/octet-stream',
        'Content-Encoding': 'gzip',
      });
      response.end(body);
    } catch {
      response.writeHead(404).end();
    }
  });
  await new Promise<void>((resolve) => server.listen(0, resolve));
  return { address: `http://localhost:${(server.address() as AddressInfo).port}`, close: () => server.close() };
}

/** The page's own clock tells when the first screen is there. Text, as the page lacks what our compiler adds. */
const NOTE_FIRST_SCREEN = `(function look() {
  if (document.querySelector('[data-testid=loading]')) window.firstScreen = performance.now();
  else requestAnimationFrame(look);
})()`;

async function measureFirstScreen() {
  const [app, empty] = await Promise.all([serve(`${BUILD}/app`), serve(`${BUILD}/empty`)]);
  const browser = await chromium.launch({ executablePath: findChromium() });
  const open = (address: string) => async () => {
    const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
    await page.addInitScript(NOTE_FIRST_SCREEN);
    await page.goto(address, { waitUntil: 'commit' });
    const time = await page.waitForFunction('window.firstScreen');
    const milliseconds = (await time.jsonValue()) as number;
    await page.close();
    return milliseconds;
  };
  report('First screen in the browser', await compare(open(app.address), open(empty.address), 15), 1.3);
  await browser.close();
  app.close();
  empty.close();
}

buildApps();
process.env.BENCH_REPORT = RESULTS;
await measureFirstScreen();
spawnSync('npx', ['jest', '--config', 'bench/jest.config.js'], { env: environment });
console.log(`\nRatios against the same work without the app, lower is better:\n${readFileSync(RESULTS, 'utf8')}`);
