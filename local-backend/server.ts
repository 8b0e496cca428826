import { existsSync } from 'node:fs';
import { type HttpBindings, serve } from '@hono/node-server';
import { serveStatic } from '@hono/node-server/serve-static';
import { ConnectionLost, createLocalBackend } from './app.ts';
import { phoneFrame } from './frame.ts';
import { pages } from './pages.ts';

const PORT = Number(process.env.LOCAL_BACKEND_PORT ?? 4200);
/** The development server of the app, or nothing when the bundled app is served from here. */
const appUrl = process.env.APP_URL;
const bundle = process.env.APP_DIST ?? './dist';

const backend = createLocalBackend();
backend.app.route('/pages', pages);
backend.app.use('/pictures/*', serveStatic({ root: './local-backend' }));
backend.app.get('/phone', (context) => context.html(phoneFrame(appUrl ?? '/')));
if (appUrl) backend.app.get('/', (context) => context.redirect('/phone'));
else if (existsSync(bundle)) {
  backend.app.use('/*', serveStatic({ root: bundle }));
  backend.app.get('/*', serveStatic({ path: `${bundle}/index.html` }));
}

/** A lost connection is lost on the wire too. */
async function answer(request: Request, { incoming }: HttpBindings) {
  try {
    return await backend.fetch(request);
  } catch (error) {
    if (!(error instanceof ConnectionLost)) throw error;
    incoming.socket.destroy();
    return new Response();
  }
}

serve({ fetch: (request, bindings) => answer(request, bindings as HttpBindings), port: PORT }, () =>
  console.log(`Local back end on http://localhost:${PORT}`),
);
