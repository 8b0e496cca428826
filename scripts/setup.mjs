// What a fresh clone lacks: the packages, and a Chromium for the browser tests. Plain Node, as nothing is installed yet.
import { execFileSync, spawn } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';

/**
 * These three win over the machine's own values, but `run` lets its caller's `env` win over them.
 */
export const environment = { ...process.env, EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', FORCE_COLOR: '0' };

/** Runs a command to its end, its output shown as it comes unless `quiet`. Gives its exit code and what it printed. */
export function run(command, args, env = {}, { quiet = false } = {}) {
  // Never rejects: a command that can't even be started gives code 1 with the error's message, so
  // callers need only look at `code`.
  return new Promise((resolve) => {
    const child = spawn(command, args, { env: { ...environment, ...env }, stdio: ['ignore', 'pipe', 'pipe'] });
    let output = '';
    for (const stream of [child.stdout, child.stderr]) {
      stream.on('data', (chunk) => {
        output += chunk;
        if (!quiet) process.stdout.write(chunk);
      });
    }
    child.on('error', (error) => resolve({ code: 1, output: `${output}${error.message}` }));
    // `close` comes after both streams have ended, so `output` is complete. The code is null when
    // a signal ended the command, which counts as 1.
    child.on('close', (code) => resolve({ code: code ?? 1, output }));
  });
}

/**
 * Holds the hash of the lock file that was last installed. It lies inside `node_modules`, so
 * deleting that folder also brings about a new installation.
 */
const STAMP = 'node_modules/.installed-lock';

export async function installPackages() {
  const lock = createHash('sha256').update(readFileSync('package-lock.json')).digest('hex');
  if (existsSync(STAMP) && readFileSync(STAMP, 'utf8') === lock) return;
  console.log('Installing packages, which takes some minutes the first time …');
  const { code } = await run('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error']);
  // Leaves before the stamp is written, so the next run tries again.
  if (code !== 0) process.exit(code);
  writeFileSync(STAMP, lock);
}

/**
 * `which` fails for an unknown program, and that becomes an empty string, so the `||` chain below
 * goes on to the next name.
 */
function find(program) {
  try {
    return execFileSync('which', [program], { encoding: 'utf8' }).trim();
  } catch {
    return '';
  }
}

export const findChromium = () =>
  process.env.CHROMIUM || find('chromium') || find('chromium-browser') || find('google-chrome');

export async function installChromium() {
  if (findChromium()) return;
  console.log('Installing Chromium, which takes a minute or two …');
  // Root, whose id is 0, needs no `sudo`.
  const asRoot = process.getuid?.() === 0 ? [] : ['sudo'];
  // The package lists are updated first, and if that fails nothing is installed.
  for (const args of [['update'], ['install', '-y', '--no-install-recommends', 'chromium', 'fonts-noto-cjk']]) {
    const [command, ...rest] = [...asRoot, 'apt-get', ...args];
    const { code } = await run(command, rest, { DEBIAN_FRONTEND: 'noninteractive' });
    if (code !== 0) break;
  }
  // What counts is whether a browser can be found now, not how `apt-get` ended.
  if (!findChromium()) {
    console.error('No Chromium found. Install one, or set CHROMIUM to its path.');
    process.exit(1);
  }
}
