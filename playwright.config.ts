import { execFileSync } from 'node:child_process';
import { defineConfig } from '@playwright/test';

const chromium = process.env.CHROMIUM || execFileSync('which', ['chromium'], { encoding: 'utf8' }).trim();
const address = 'http://localhost:4200';

/** Runs against the bundle in `dist/`, served by the local back end. */
export default defineConfig({
  testDir: 'e2e',
  timeout: 60_000,
  retries: 0,
  // One back end serves all tests, and some of them make it fail.
  workers: 1,
  reporter: 'list',
  use: {
    baseURL: address,
    viewport: { width: 390, height: 844 },
    deviceScaleFactor: 2,
    screenshot: 'only-on-failure',
    trace: 'retain-on-failure',
    launchOptions: { executablePath: chromium, args: ['--disable-quic', '--disable-background-networking'] },
  },
  webServer: {
    command: 'npx tsx local-backend/server.ts',
    url: `${address}/local/messages`,
    reuseExistingServer: false,
  },
});
