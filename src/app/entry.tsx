import { registerRootComponent } from 'expo';
import { AppRegistry } from 'react-native';
import { AppRoot } from './AppRoot';

export function start(name: string) {
  // Runs the framework's own set-up, and registers under the name that the generated shells ask for.
  registerRootComponent(AppRoot);
  AppRegistry.registerComponent(name, () => AppRoot);
}
