import { createStackNavigator } from '@react-navigation/stack';
import { slidingStack } from '#/app/navigation/cardTransition';
import { plain } from '#/app/navigation/headers';
import { LoginScreen } from './LoginScreen';
import { ResetPasswordScreen } from './ResetPasswordScreen';
import { PrivacyPolicy, TermsAndConditions } from './TermsPages';
import { WalkThroughScreen } from './WalkThroughScreen';

const Stack = createStackNavigator();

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
