import { spawnSync } from 'node:child_process';
import { readdirSync } from 'node:fs';
import path from 'node:path';
import { ROOT } from '../run-source.js';
import { allSettings } from '../settings.js';
import { environment } from '../setup.mjs';

export const filesIn = (folder) =>
  readdirSync(path.resolve(ROOT, folder), { recursive: true }).map((file) => path.join(folder, file));

/** The code that goes into a build. */
export const productFiles = () =>
  [...filesIn('src'), ...filesIn('modules')].filter(
    (file) => /\.(tsx?|kt|swift)$/.test(file) && !/\.test\.|\/(testing|doubles)\//.test(file),
  );

/** A value by which a setting is known wherever it turns up. */
export const markOf = (name) => `<${name.replace('EXPO_PUBLIC_', '')}>`;

/** As on a build machine that holds the settings of all environments. */
export const everySetting = (built) => ({
  ...Object.fromEntries(allSettings().map((name) => [name, markOf(name)])),
  EXPO_PUBLIC_ENVIRONMENT: built,
});

export function expo(args, env, cwd = ROOT) {
  const command = [path.join(ROOT, 'node_modules/expo/bin/cli'), ...args];
  const options = { cwd, env: { ...environment, CI: '1', ...env }, encoding: 'utf8' };
  const { status, stdout, stderr } = spawnSync(process.execPath, command, options);
  return { ok: status === 0, output: stdout + stderr };
}
