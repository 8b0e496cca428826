import { Component, type ErrorInfo, type ReactNode } from 'react';
import { StatusBar, StyleSheet, View } from 'react-native';
import { Provider } from 'react-redux';
import type { Store as ReduxStore } from 'redux';
import { AuthContextProvider, AuthHookComponents } from '#/auth/AuthContext';
import { Colors } from '#/components/theme/theme';
import { goBack } from '#/navigation/navService';
import { hideSplashScreen, onHardwareBack, restartApp, useKeepAwake } from '#/platform/phone';
import { useAppState } from '#/store/useStore';
import { AppNavigator } from './AppNavigator';
import { ErrorPage } from './ErrorPage';
import { HVApiProvider } from './HVApiProvider';
import { modes } from './navigation/modes';
import { OneTab } from './OneTab';
import { app, startOnce } from './theApp';

/** Back never closes the app, not even on a first screen. */
function onAndroidBackPress() {
  goBack();
  return true;
}

/** Hands the session's token to the request hooks. */
function RequestSession() {
  return <AuthHookComponents sessionToken={useAppState((state) => state.auth.sessionCredentials.sessionToken ?? '')} />;
}

function KeepAwake() {
  useKeepAwake();
  return null;
}

/**
 * Android draws the root anew when the phone's text size or language has changed, while the code goes on. That has
 * started already, and the new root would wait for it on the loading screen.
 */
let hasMounted = false;

export class AppRoot extends Component<object, { hasError: boolean }> {
  override state = { hasError: false };
  private removeBackHandler = () => {};

  static getDerivedStateFromError(error: unknown) {
    console.log('getDerivedStateFromError', error);
    return { hasError: true };
  }

  override componentDidCatch(error: unknown, { componentStack }: ErrorInfo) {
    console.log('componentDidCatch', error, componentStack);
  }

  override componentDidMount() {
    if (hasMounted) void restartApp();
    hasMounted = true;
    startOnce(modes.fetch);
    this.removeBackHandler = onHardwareBack(onAndroidBackPress);
    hideSplashScreen();
  }

  override componentWillUnmount() {
    this.removeBackHandler();
    app.store.dispatch({ type: 'APP::UNMOUNT' });
  }

  override render(): ReactNode {
    if (this.state.hasError) return <ErrorPage />;
    return (
      <View style={styles.screen}>
        <StatusBar barStyle="dark-content" backgroundColor={Colors.mainColor} />
        <Provider store={app.store as unknown as ReduxStore}>
          <OneTab>
            <AuthContextProvider>
              <HVApiProvider>
                <RequestSession />
                <AppNavigator />
              </HVApiProvider>
            </AuthContextProvider>
          </OneTab>
        </Provider>
        <KeepAwake />
      </View>
    );
  }
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
