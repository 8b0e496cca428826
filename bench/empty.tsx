import { NavigationContainer, type NavigationProp, type ParamListBase } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { AppRegistry, Pressable, View } from 'react-native';
import { Provider } from 'react-redux';
import { legacy_createStore as createStore } from 'redux';

/** The least app of the same stack: a screen in a navigator, over an empty store. A tap on it opens an empty page. */
const Stack = createStackNavigator();
const store = createStore((state = {}) => state);
const white = { flex: 1, backgroundColor: 'white' };
const Loading = ({ navigation }: { navigation: NavigationProp<ParamListBase> }) => (
  <Pressable testID="loading" style={white} onPress={() => navigation.navigate('Page')} />
);
const Page = () => <View testID="page" style={white} />;

const EmptyApp = () => (
  <Provider store={store}>
    <NavigationContainer documentTitle={{ enabled: false }}>
      <Stack.Navigator screenOptions={{ headerShown: false }}>
        <Stack.Screen name="Loading" component={Loading} />
        <Stack.Screen name="Page" component={Page} />
      </Stack.Navigator>
    </NavigationContainer>
  </Provider>
);

AppRegistry.registerComponent('empty', () => EmptyApp);
AppRegistry.runApplication('empty', { rootTag: document.getElementById('root') });
