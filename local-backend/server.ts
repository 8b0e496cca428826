import { createLocalBackend } from './app.ts';
import { exportedApp, metroApp } from './browserApp.ts';
import { listen } from './listen.ts';

const { LOCAL_BACKEND_PORT = '4200', LOCAL_BACKEND_HOST, APP_URL: metro, APP_DIST = 'dist' } = process.env;

listen(createLocalBackend(), {
  port: Number(LOCAL_BACKEND_PORT),
  openAs: LOCAL_BACKEND_HOST,
  app: metro ? metroApp(metro) : exportedApp(APP_DIST),
  metro,
}).then(({ url }) => console.log(`Local back end on ${url}`));
