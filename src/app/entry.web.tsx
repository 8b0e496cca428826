// Lets a browser fetch the parts of the bundle that come as files of their own.
import 'expo';
import { type ComponentType, useEffect, useState } from 'react';
import { AppRegistry } from 'react-native';
import { prepareForKeyboard } from '#/platform/browserWindow';
import { LoadingScreen } from './LoadingScreen';

const RETRY_AFTER = 2000;

/** The app itself comes as a file of its own; a lost connection only makes it later. */
const loadApp = (): Promise<ComponentType> =>
  import('./AppRoot').then(
    ({ AppRoot }) => AppRoot,
    (error) => {
      console.warn('app', error);
      return new Promise((resolve) => setTimeout(() => resolve(loadApp()), RETRY_AFTER));
    },
  );

const app = loadApp();

/** A browser draws the loading screen while the rest is on its way. */
function Shell() {
  const [App, setApp] = useState<ComponentType>();
  useEffect(() => {
    void app.then((loaded) => setApp(() => loaded));
  }, []);
  return App ? <App /> : <LoadingScreen />;
}

export function start(name: string) {
  prepareForKeyboard();
  AppRegistry.registerComponent(name, () => Shell);
  AppRegistry.runApplication(name, { rootTag: document.getElementById('root') });
}
