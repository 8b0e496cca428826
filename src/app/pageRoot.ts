import { AppRegistry } from 'react-native';
import { prepareForKeyboard } from '#/platform/browserWindow';
import { modes } from './navigation/modes';
import { app } from './theApp';

const navigatorIsReady = () =>
  new Promise<void>((resolve) => {
    const stop = app.store.subscribe(() => {
      if (!app.store.getState().navService.initialized) return;
      stop();
      resolve();
    });
  });

/** Draws the loading screen in the browser's page, and settles when the first mode can take its place. */
export async function drawInPage(name: string) {
  const ready = Promise.all([modes.fetch(), navigatorIsReady()]);
  const { AppRoot } = require('./AppRoot') as typeof import('./AppRoot');
  prepareForKeyboard();
  AppRegistry.registerComponent(name, () => AppRoot);
  AppRegistry.runApplication(name, { rootTag: document.getElementById('root') });
  await ready;
}
