import { createStackNavigator } from '@react-navigation/stack';
import type { RouteParams } from '#/navigation/routes';
import { LoginScreen } from '#/screens/signIn/LoginScreen';
import { ResetPasswordScreen } from '#/screens/signIn/ResetPasswordScreen';
import { PrivacyPolicy, TermsAndConditions } from '#/screens/signIn/TermsPages';
import { WalkThroughScreen } from '#/screens/signIn/WalkThroughScreen';
import { slidingStack } from './cardTransition';
import { plain } from './headers';

const Stack = createStackNavigator<RouteParams>();

const withHeader = (title: string) => ({ headerShown: true, header: plain(title) });

/** What the app is while nobody is signed in. */
export const GuestModeNavigator = () => (
  <Stack.Navigator initialRouteName="WalkThrough" screenOptions={slidingStack}>
    <Stack.Screen name="WalkThrough" component={WalkThroughScreen} />
    <Stack.Screen name="Login" component={LoginScreen} />
    <Stack.Screen
      name="AppTermsAndConditions"
      component={TermsAndConditions}
      options={withHeader('Terms & Conditions')}
    />
    <Stack.Screen name="AppPrivacyPolicy" component={PrivacyPolicy} options={withHeader('Privacy Policy')} />
    <Stack.Screen name="ResetPassword" component={ResetPasswordScreen} />
  </Stack.Navigator>
);
