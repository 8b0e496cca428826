import { AppRegistry } from 'react-native';
import { prepareForKeyboard } from '#/platform/browserWindow';
import { modes } from './navigation/modes';

/** Draws the loading screen in the browser's page, and settles when the first mode is at hand. */
export async function drawInPage(name: string) {
  const ready = modes.fetch();
  const { AppRoot } = require('./AppRoot') as typeof import('./AppRoot');
  prepareForKeyboard();
  AppRegistry.registerComponent(name, () => AppRoot);
  AppRegistry.runApplication(name, { rootTag: document.getElementById('root') });
  await ready;
}
