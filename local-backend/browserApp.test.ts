/*
 * Runs the exported app from a temporary folder and reads it through `fileOf`, the way a browser
 * on port 5000 would.
 */
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { exportedApp, fileOf } from './browserApp';

test('the exported app calls the port that serves it, and nothing outside its folder is served', async () => {
  const folder = mkdtempSync(path.join(tmpdir(), 'halvora-app-'));
  mkdirSync(path.join(folder, 'dist'));
  const files = { 'dist/index.html': 'page', 'dist/app.js': 'ws://localhost:4200 //localhost:4200', secret: 'secret' };
  for (const [name, text] of Object.entries(files)) writeFileSync(path.join(folder, name), text);
  const app = exportedApp(path.join(folder, 'dist'));
  const read = async (name: string) => (await fileOf(app, new URL(`http://localhost:5000${name}`))).text();

  expect(await read('/app.js')).toBe('ws://localhost:5000 //localhost:5000');
  // `%2f` hides the slash from the URL parser, so `..` survives until `exportedApp` decodes it.
  // There it normalizes to `/secret`, which `dist` lacks, and the page comes back.
  expect([await read('/'), await read('/app'), await read('/..%2fsecret')]).toEqual(['page', 'page', 'page']);
  rmSync(folder, { recursive: true });
});
