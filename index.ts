import { AppRegistry, Platform } from 'react-native';
import { AppRoot } from '#/app/AppRoot';

const app = { name: 'Tevrin', displayName: 'Tevrin' };

AppRegistry.registerComponent(app.name, () => AppRoot);

if (Platform.OS === 'web') {
  AppRegistry.runApplication(app.name, { rootTag: document.getElementById('root') });
}
