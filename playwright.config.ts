import { execFileSync } from 'node:child_process';
import { availableParallelism } from 'node:os';
import { defineConfig } from '@playwright/test';
import { QUIET_CHROMIUM } from './e2e/support/chromium';

const chromium = process.env.CHROMIUM || execFileSync('which', ['chromium'], { encoding: 'utf8' }).trim();

/** Runs against the bundle in `dist/`. Each test has a back end of its own (`e2e/support`), so all run side by side. */
export default defineConfig({
  testDir: 'e2e',
  // Throwaway tests and the README's pictures are for work against Metro.
  testIgnore: process.env.E2E_METRO ? [] : ['scratch/**', 'pictures/**'],
  // Waits end as soon as their state is there: only a failure takes this long.
  timeout: 150_000,
  expect: { timeout: 25_000 },
  // A test that fails now and then has found something.
  retries: 0,
  fullyParallel: true,
  workers: Math.min(6, availableParallelism()),
  reporter: 'list',
  use: {
    viewport: { width: 390, height: 844 },
    actionTimeout: 25_000,
    screenshot: 'only-on-failure',
    // The camera shows a test picture, to a test that has `permissions: ['camera']`.
    launchOptions: {
      executablePath: chromium,
      args: [...QUIET_CHROMIUM, '--use-fake-device-for-media-stream'],
    },
  },
});
