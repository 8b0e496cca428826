// `npm start`: the local back end and the app, under one address.
import { spawn } from 'node:child_process';
import { connect } from 'node:net';
import { environment, installPackages } from './setup.mjs';

const { LOCAL_BACKEND_PORT = '4200', METRO_PORT = '8081', LOCAL_BACKEND_HOST } = process.env;
const BACKEND = `http://localhost:${LOCAL_BACKEND_PORT}`;
const APP = `http://localhost:${METRO_PORT}`;

await installPackages();

const children = [];
function start(name, command, args, env = {}) {
  // In a group of its own, so that what it starts ends with it.
  const options = { env: { ...environment, ...env }, stdio: ['ignore', 'pipe', 'pipe'], detached: true };
  const child = spawn(command, args, options);
  children.push(child);
  for (const stream of [child.stdout, child.stderr]) {
    stream.on('data', (chunk) => process.env.VERBOSE && process.stdout.write(`[${name}] ${chunk}`));
  }
  child.stderr.on('data', (chunk) => !process.env.VERBOSE && process.stderr.write(`[${name}] ${chunk}`));
  child.on('exit', (code) => stop(code ?? 1, `${name} ended`));
}

function stop(code, reason) {
  if (reason) console.error(reason);
  process.exit(code);
}
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, () => stop(0));
// However this ends: a back end that was left behind would hold the port.
process.on('exit', () => {
  for (const { pid } of children) {
    try {
      process.kill(-pid);
    } catch {
      // Has ended by itself.
    }
  }
});

const isTaken = (port) =>
  new Promise((resolve) => {
    const caller = connect({ port: Number(port), host: 'localhost' });
    caller.on('connect', () => resolve(true)).on('error', () => resolve(false));
    caller.on('connect', () => caller.destroy());
  });

for (const [setting, port] of Object.entries({ LOCAL_BACKEND_PORT, METRO_PORT })) {
  if (await isTaken(port)) stop(1, `Port ${port} is taken. Choose another: ${setting}=${Number(port) + 1} npm start`);
}

/** The bundler's errors are JSON, but not those of a server that is just ending. */
function messageIn(text) {
  try {
    return JSON.parse(text).message;
  } catch {
    return text;
  }
}

const pause = () => new Promise((resolve) => setTimeout(resolve, 300));

/** A server that isn't up yet refuses the connection, and a busy bundler closes it: both are asked again. */
async function read(address) {
  for (;;) {
    try {
      const reply = await fetch(address);
      return { ok: reply.ok, text: await reply.text() };
    } catch {
      await pause();
    }
  }
}

async function answers(address) {
  while (!(await read(address)).ok) await pause();
}

start('back end', 'npx', ['tsx', 'local-backend/server.ts'], { APP_URL: APP });
// Only the setting that opens the back end for a phone opens the bundler too.
const reach = LOCAL_BACKEND_HOST ? '--lan' : '--localhost';
// One bundle: no page waits for its own, and an edit doesn't reach the app once for each that was loaded.
const bundling = { BROWSER: 'none', EXPO_NO_METRO_LAZY: '1' };
start('app', 'npx', ['expo', 'start', '--web', reach, '--port', METRO_PORT], bundling);

console.log('Starting (the first time takes half a minute) …');
await Promise.all([answers(`${BACKEND}/phone`), answers(APP)]);
// The first bundle is made now rather than when the page is opened.
const { text: page } = await read(APP);
const bundle = /src="([^"]+\.bundle[^"]*)"/.exec(page)?.[1];
const bundled = bundle && (await read(new URL(bundle.replaceAll('&amp;', '&'), APP)));
if (bundled && !bundled.ok) console.error(`The app doesn't bundle: ${messageIn(bundled.text)}`);

console.log(`
  Halvora is at   ${BACKEND}
  Sign in as      maria
  with password   halvora-demo
`);
if (LOCAL_BACKEND_HOST) console.log(`  On a phone      http://${LOCAL_BACKEND_HOST}:${LOCAL_BACKEND_PORT}\n`);
