import { NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { AppRegistry, View } from 'react-native';
import { Provider } from 'react-redux';
import { legacy_createStore as createStore } from 'redux';

/** The least app of the same stack: one screen in a navigator, over an empty store. */
const Stack = createStackNavigator();
const store = createStore((state = {}) => state);
const Loading = () => <View testID="loading" style={{ flex: 1, backgroundColor: 'white' }} />;

const EmptyApp = () => (
  <Provider store={store}>
    <NavigationContainer documentTitle={{ enabled: false }}>
      <Stack.Navigator screenOptions={{ headerShown: false }}>
        <Stack.Screen name="Loading" component={Loading} />
      </Stack.Navigator>
    </NavigationContainer>
  </Provider>
);

AppRegistry.registerComponent('empty', () => EmptyApp);
AppRegistry.runApplication('empty', { rootTag: document.getElementById('root') });
