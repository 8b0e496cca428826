import { AppRegistry } from 'react-native';
import { AppRoot } from './AppRoot';

export const start = (name: string) => AppRegistry.registerComponent(name, () => AppRoot);
