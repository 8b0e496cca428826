import { existsSync, readFileSync, statSync } from 'node:fs';
import path from 'node:path';
import { getMimeType } from 'hono/utils/mime';

/** Gives a file of the browser app by its path and query; for a path without a file, the app's page. */
export type BrowserApp = (address: URL) => Promise<Response>;

/** The back end's address in `.env`, which the bundler writes into the app. */
export const BUNDLED_HOST = 'localhost:4200';

/** A file of the app, whose scripts call the back end that serves them, whatever its port. */
export async function fileOf(app: BrowserApp, address: URL) {
  const file = await app(address);
  if (address.host === BUNDLED_HOST || !file.headers.get('content-type')?.includes('javascript')) return file;
  return new Response((await file.text()).replaceAll(BUNDLED_HOST, address.host), file);
}

/** What `expo export` has written into a folder. */
export const exportedApp =
  (folder: string): BrowserApp =>
  async ({ pathname }) => {
    const named = path.join(folder, path.posix.normalize(decodeURIComponent(pathname).replaceAll('\\', '/')));
    const file = existsSync(named) && statSync(named).isFile() ? named : path.join(folder, 'index.html');
    if (!existsSync(file)) return new Response(`There is no app in ${folder}`, { status: 404 });
    const type = getMimeType(file) ?? 'application/octet-stream';
    return new Response(readFileSync(file), { headers: { 'content-type': type } });
  };

/** What a running Metro server bundles. */
export const metroApp =
  (metro: string): BrowserApp =>
  async ({ pathname, search }) => {
    const file = await fetch(new URL(metro).origin + pathname + search);
    const type = file.headers.get('content-type') ?? 'application/octet-stream';
    return new Response(await file.arrayBuffer(), { status: file.status, headers: { 'content-type': type } });
  };
