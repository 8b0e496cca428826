// Lets a browser fetch the parts of the bundle that come as files of their own.
import 'expo';
import { AppRegistry } from 'react-native';
import { translator } from '#/i18n/translator';
import { prepareForKeyboard } from '#/platform/browserWindow';

export function start(name: string) {
  // The texts travel while the app's own code runs.
  translator.fetchAhead();
  const { AppRoot } = require('./AppRoot') as typeof import('./AppRoot');
  prepareForKeyboard();
  AppRegistry.registerComponent(name, () => AppRoot);
  AppRegistry.runApplication(name, { rootTag: document.getElementById('root') });
}
