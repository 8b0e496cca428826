import { execFileSync } from 'node:child_process';
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import type { BrowserApp } from '../../local-backend/browserApp';
import { bundleFrom, METRO } from './metro';

const HTML = '<!doctype html><meta charset="utf-8"><div id="root"></div><script src="/widgets.bundle"></script>';

function exported(entry: string) {
  const folder = mkdtempSync(path.join(tmpdir(), 'halvora-widgets-'));
  const script = path.join(folder, 'bundle.js');
  const settings = ['--entry-file', entry, '--platform', 'web', '--dev', 'false', '--bundle-output', script];
  try {
    execFileSync('npx', ['expo', 'export:embed', ...settings], {
      env: { ...process.env, EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1' },
    });
    return readFileSync(script, 'utf8');
  } finally {
    rmSync(folder, { recursive: true });
  }
}

/** A file of widgets in the app's place, for what no screen shows in all its ways. */
export async function widgetsOf(entry: string): Promise<BrowserApp> {
  const script = METRO ? (await bundleFrom(METRO, entry)).script : exported(entry);
  return async ({ pathname }) => {
    if (pathname === '/') return new Response(HTML, { headers: { 'content-type': 'text/html' } });
    if (pathname !== '/widgets.bundle') return new Response(null, { status: 404 });
    return new Response(script, { headers: { 'content-type': 'text/javascript; charset=utf-8' } });
  };
}
