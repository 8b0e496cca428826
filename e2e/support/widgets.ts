/*
 * Puts a page with a single bundled entry file where the rig's back ends would serve the app. Each
 * worker bundles once into a temporary folder, and its tests share the result through the
 * `browserApp` fixture. The script comes from the Metro server if `METRO` is set, else from Expo's
 * command line.
 */
import { execFileSync } from 'node:child_process';
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { exportedApp, metroApp } from '../../local-backend/browserApp';
import { bundleFrom, METRO } from './metro';
import { test } from './rig';

const HTML = '<!doctype html><meta charset="utf-8"><div id="root"></div><script src="/_expo/widgets.js"></script>';

async function bundle(entry: string, folder: string) {
  // Must match the address of the script in `HTML`.
  const script = path.join(folder, '_expo/widgets.js');
  // Not recursive: the folder must exist and be without `_expo`, as a new one is.
  mkdirSync(path.dirname(script));
  writeFileSync(path.join(folder, 'index.html'), HTML);
  if (METRO) return writeFileSync(script, (await bundleFrom(METRO, entry)).script);
  const settings = ['--entry-file', entry, '--platform', 'web', '--dev', 'false'];
  execFileSync('npx', ['expo', 'export:embed', ...settings, '--bundle-output', script, '--assets-dest', folder], {
    env: { ...process.env, EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1' },
  });
}

/** Tests with a file of widgets in the app's place, for what no screen shows in all its ways. */
export const testWithWidgets = (entry: string) =>
  test.extend({
    browserApp: [
      // biome-ignore lint/correctness/noEmptyPattern: Playwright reads from this pattern what a fixture needs
      async ({}, use) => {
        const folder = mkdtempSync(path.join(tmpdir(), 'halvora-widgets-'));
        await bundle(entry, folder);
        // The Metro way of `bundle` writes no assets into the folder, so these requests go on to
        // the server.
        await use((address) =>
          (METRO && address.pathname.startsWith('/assets') ? metroApp(METRO) : exportedApp(folder))(address),
        );
        // Comes after the worker's last test, since all its back ends share the folder.
        rmSync(folder, { recursive: true });
      },
      { scope: 'worker', timeout: 300_000 },
    ],
  });
