import { LogBox } from 'react-native';
import { initializeMixpanelAPI } from '#/analytics/client';
import { initializeAPI } from '#/api/backendApi';
import { initializePushNotificationAPI } from '#/api/pushNotifications';
import { letDrawFirst } from '#/api/transport/request';
import { keepSessionToken, SESSION_TOKEN_KEY } from '#/auth/sessionVault';
import { initializeKnowledgeBaseAPI } from '#/devices/knowledgeBase';
import { translator } from '#/i18n/translator';
import { WRITTEN_SUPPORT_PHONE } from '#/lib/support';
import { changeNavMode } from '#/navigation/navService';
import { SHOP_URL, SUPPLIES_CODE } from '#/platform/environments';
import { fetchFonts, loadFonts } from '#/platform/fonts';
import { lockPortrait } from '#/platform/phone';
import { isElsewhere, untilTurn, watchTurn } from '#/platform/tabTurn';
import { persistStore } from '#/store/persistence';
import type { AppServices } from '#/store/services';
import { LOADING_SCREEN_TIME } from './loadingTime';
import { initializeStore } from './reducerMap';
import { vault } from './vault';

LogBox.ignoreLogs([
  'Setting a timer',
  'Require cycle',
  'Module ',
  'Animated: `useNativeDriver`',
  'componentWillMount',
  'componentWillReceiveProps',
  'componentWillUpdate',
  'VirtualizedLists should never be nested',
  'findNodeHandle',
  'seem to have latest app version info',
  'Parse Error',
]);

/** Makes the app context. Slices keep it while the store is built, so it's filled in place. */
export function onInitializeApp(): AppServices {
  const app = { api: null, persistor: null } as unknown as AppServices;
  void lockPortrait();
  void loadFonts();
  initializeMixpanelAPI(app);
  app.store = initializeStore(app);
  app.knowledgeBase = initializeKnowledgeBaseAPI();
  app._switchToServer = (server) => {
    app.api = initializeAPI(server, app.store.getState);
  };
  app.store.dispatch({ type: 'APP::INITIALIZE' });
  if (process.env.EXPO_PUBLIC_ENVIRONMENT === 'development') {
    (require('#/navigation/consoleRoutes') as typeof import('#/navigation/consoleRoutes')).addRoutesToConsole();
  }
  return app;
}

/** Runs while the loading screen's time passes. That screen stays until it has settled. */
export type PrepareScreens = () => Promise<void>;

export async function onAppDidMount(app: AppServices, prepareScreens?: PrepareScreens) {
  app.store.dispatch({ type: 'APP::MOUNT' });
  translator.setStandingValues({ supportPhone: WRITTEN_SUPPORT_PHONE, shopUrl: SHOP_URL, suppliesCode: SUPPLIES_CODE });
  await translator.start();
  await untilTurn();
  watchTurn(() => isElsewhere() && stopApp(app));
  app.persistor = persistStore(app.store, vault, (unread) => onRestored(app, unread.has('auth'), prepareScreens));
}

/** Another tab goes on with what is stored: from now on this one writes nothing and sends nothing. */
export function stopApp({ store, persistor }: AppServices) {
  persistor?.stop();
  // The watcher of the network ends first, or it would report again.
  store.dispatch({ type: 'APP::UNMOUNT' });
  store.dispatch({
    type: 'NET_INFO::CONNECTION_CHANGE_LISTENER',
    isConnected: false,
    connectionType: 'none',
    effectiveTypeConnectionType: 'none',
  });
}

function onRestored(app: AppServices, isSessionUnread: boolean, prepareScreens?: PrepareScreens) {
  const { auth, serverConfig } = app.store.getState();
  const { currentServer } = serverConfig;
  const token = auth.sessionCredentials.sessionToken;
  app._switchToServer(currentServer);
  if (auth.isLoggedIn && token && currentServer.type === 'graphql') {
    app.api?.headers.set(SESSION_TOKEN_KEY, token);
    keepSessionToken(token);
  }
  const hasWaited = new Promise((resolve) => setTimeout(resolve, LOADING_SCREEN_TIME));
  initializePushNotificationAPI(app);
  try {
    app.store.dispatch({ type: 'APP::READY' });
    // A closed tab has ended its session without a word.
    const hasEnded = !auth.isLoggedIn && auth.lastLoggedInUserId && !isSessionUnread;
    if (hasEnded) app.store.dispatch({ type: 'APP::SESSION_EXPIRED_RESET' });
  } catch (error) {
    // Whatever a stored slice has done to it, the loading screen must end.
    console.warn('start', error);
  }
  // The wait is put to use.
  fetchFonts();
  void Promise.all([hasWaited, prepareScreens?.()]).then(() => {
    letDrawFirst();
    // The session may have ended meanwhile.
    changeNavMode(app.store.getState().auth.isLoggedIn ? 'patient' : 'guest');
  });
}
