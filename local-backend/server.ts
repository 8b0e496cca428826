import { existsSync } from 'node:fs';
import { serve } from '@hono/node-server';
import { serveStatic } from '@hono/node-server/serve-static';
import { createLocalBackend } from './app.ts';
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

serve({ fetch: backend.fetch, port: PORT }, () => console.log(`Local back end on http://localhost:${PORT}`));
