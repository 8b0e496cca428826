import { AppRegistry } from 'react-native';
import { prepareForKeyboard } from '#/platform/browserWindow';
import { nextChange } from '#/store/store';
import { modes } from './navigation/modes';
import { app } from './theApp';

async function navigatorIsReady() {
  while (!app.store.getState().navService.initialized) await nextChange(app.store);
}

/** Draws the loading screen in the browser's page, and settles when the first mode can take its place. */
export async function drawInPage(name: string) {
  const ready = Promise.all([modes.fetch(), navigatorIsReady()]);
  const { AppRoot } = require('./AppRoot') as typeof import('./AppRoot');
  prepareForKeyboard();
  AppRegistry.registerComponent(name, () => AppRoot);
  AppRegistry.runApplication(name, { rootTag: document.getElementById('root') });
  await ready;
}
