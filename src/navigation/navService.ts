import type { NavigationContainerRef } from '@react-navigation/native';
import {
  CommonActions,
  type NavigationAction,
  type NavigationState,
  type ParamListBase,
  StackActions,
} from '@react-navigation/routers';
import { track } from '#/analytics/client';
import { CLICK_PLUS_BUTTON_ON_BOTTOM_DOCK } from '#/analytics/events';
import { currentAppState } from '#/platform/foreground';
import { whenInFront } from '#/platform/whenInFront';
import type { AppServices } from '#/store/services';
import { createActions, type Reducer } from '#/store/store';
import { followPages } from './followPages';
import type { BareRoute, NavigationTarget, RouteName } from './routes';

const actions = createActions(
  ['INIT', 'ROUTE_CHANGED', 'CHANGE_NAV_MODE', 'SHOW_TAB_BAR_MODAL', 'HIDE_TAB_BAR_MODAL'],
  'NAV_SERVICE',
);

declare module '#/store/store' {
  interface ActionFields {
    'NAV_SERVICE::INIT': {};
    'NAV_SERVICE::ROUTE_CHANGED': { routeName: RouteName };
    'NAV_SERVICE::CHANGE_NAV_MODE': { navMode: string };
    'NAV_SERVICE::SHOW_TAB_BAR_MODAL': {};
    'NAV_SERVICE::HIDE_TAB_BAR_MODAL': {};
  }
}

export interface NavServiceState {
  initialized: boolean;
  previousRouteName: RouteName | '';
  currentRouteName: RouteName | '';
  /** `loading`, then the last mode given to `changeNavMode`. */
  navMode: string;
  tabBarModalVisible: boolean;
}

const initialState: NavServiceState = {
  initialized: false,
  previousRouteName: '',
  currentRouteName: '',
  navMode: 'loading',
  tabBarModalVisible: false,
};

export interface NavigationHandle {
  dispatch(action: NavigationAction): void;
  navigate(target: NavigationTarget): void;
  goBack(options?: object | null): void;
}

declare module '#/store/services' {
  interface AppServices {
    navigation: NavigationHandle;
  }
}

type Container = NavigationContainerRef<ParamListBase>;

let container: Container | null = null;
let app: AppServices;

export function initNavService(services: AppServices): Reducer<NavServiceState> {
  app = services;
  app.navigation = { dispatch: dispatchNavAction, navigate, goBack };
  return navServiceReducer;
}

const navServiceReducer: Reducer<NavServiceState> = (state = initialState, action) => {
  switch (action.type) {
    case actions.INIT:
      return { ...state, initialized: true };
    case actions.ROUTE_CHANGED:
      return {
        ...state,
        previousRouteName: state.currentRouteName,
        currentRouteName: action.routeName,
        tabBarModalVisible: false,
      };
    case actions.CHANGE_NAV_MODE:
      return { ...state, navMode: action.navMode };
    case actions.SHOW_TAB_BAR_MODAL:
      return { ...state, tabBarModalVisible: true };
    case actions.HIDE_TAB_BAR_MODAL:
      return { ...state, tabBarModalVisible: false };
    default:
      return state;
  }
};

export function setTopLevelNavigator(navigator: Container) {
  console.log('setTopLevelNavigator', navigator);
  container = navigator;
  app.store.dispatch({ type: actions.INIT });
}

/** The open pages that have been in front. One may have come under the chat, or behind other apps. */
let seen: string[] = [];

/** By then it's decided what a tapped notification, which has led back to the app, may close. */
const LOOKED_AT_AFTER = 1000;

export function onRouteChanged(routeName: RouteName) {
  const pages = pageStack()?.routes.map(({ key }) => key) ?? [];
  const see = () => {
    seen = [...seen, ...pages.slice(-1)];
  };
  seen = seen.filter((page) => pages.includes(page));
  if (currentAppState() === 'background') whenInFront(() => setTimeout(see, LOOKED_AT_AFTER));
  else see();
  app.store.dispatch({ type: actions.ROUTE_CHANGED, routeName });
  followPages(pages);
}

/** The root stack's routes, each with the state of the navigator inside it once that has mounted. */
export const rootRoutes = () => container?.getRootState()?.routes ?? [];

/** On a slow phone the navigator and the home tab take their time: until both have mounted, no page can open. */
export const isStarting = () =>
  !app.store.getState().navService.initialized ||
  rootRoutes().some(({ name, state }) => name === 'AppLoading' || (name === 'PatientMode' && !state));

/** The stack of pages that lie over each other, the one in front last. Tabs are parts of one page. */
function pageStack(within = container?.getRootState()): NavigationState | undefined {
  const inner = within?.routes[within.index].state;
  return inner?.type === 'stack' ? pageStack(inner as NavigationState) : within;
}

export type OpenRoute = Partial<NavigationState['routes'][number]> & { name: string };

export const wasSeen = ({ key }: OpenRoute) => !key || seen.includes(key);

/** The pages that lie over each other, the one in front last. One that is being left counts until its end is told. */
export function openRoutes(): OpenRoute[] {
  const { currentRouteName } = app.store.getState().navService;
  const routes = pageStack()?.routes ?? [];
  return routes.at(-1)?.name === currentRouteName ? routes : [...routes, { name: currentRouteName }];
}

/** Whether such a page is in front, or under others, as when a notification was tapped. */
export const isPageOpen = (matches: (routeName: string) => boolean) => openRoutes().some(({ name }) => matches(name));

export function dispatchNavAction(action: NavigationAction) {
  if (container?.isReady()) container.dispatch(action);
  else console.log('_navigator not defined');
}

const nameAndParams = (target: NavigationTarget): [name: string, params: object | undefined] =>
  typeof target === 'string' ? [target, undefined] : [target.routeName, target.params];

/** Before a programme begins there are other tabs. */
const homeTab = () => (pageStack()?.routes[0].name === 'BeforeEnrollPage' ? 'HomeForGP' : 'Home');

/** Readings and meals, and what is written on them: what those under the chat show is kept apart. */
const MAY_OPEN_TWICE = /Measurement(List|Detail)$|FoodEntry$|Input$|^BpMedication$/;

/**
 * Returns to the route when it is already in the stack, and finds it inside the tabs as well. What may be half written
 * under the chat stays there, and another page opens over the chat.
 */
export function navigate(target: NavigationTarget) {
  const [name, params] = nameAndParams(target === 'Home' ? homeTab() : target);
  const pages = pageStack()?.routes.map((route) => route.name) ?? [];
  const isUnderChat = pages.lastIndexOf(name) < pages.indexOf('Chat');
  dispatchNavAction(CommonActions.navigate(name, params, { pop: !(isUnderChat && MAY_OPEN_TWICE.test(name)) }));
}

/**
 * Puts a screen in the place of the present one, so that going back never returns there. Whoever has just left that one
 * is on the tabs, which stay.
 */
export function replaceScreen(target: NavigationTarget) {
  const isOnTabs = pageStack()?.routes.at(-1)?.state?.type === 'tab';
  const move = isOnTabs ? StackActions.push : StackActions.replace;
  app.navigation.dispatch(move(...nameAndParams(target)));
}

/**
 * Does so with the first page that matches. What lies over it stays there, unless the screen `comesForward`. Where no
 * page is left the screen opens.
 */
export function replacePage(
  matches: (route: OpenRoute) => unknown,
  target: NavigationTarget,
  { comesForward = false } = {},
) {
  const stack = pageStack();
  if (!stack) return replaceScreen(target);
  const page = stack.routes.find(matches);
  if (!page) return app.navigation.navigate(target);
  const place = { source: page.key, target: stack.key };
  const pagesAbove = stack.routes.length - 1 - stack.routes.indexOf(page);
  if (comesForward && pagesAbove > 0) app.navigation.dispatch({ ...StackActions.pop(pagesAbove), target: stack.key });
  app.navigation.dispatch({ ...StackActions.replace(...nameAndParams(target)), ...place });
}

/** Takes the first page that matches out of the stack. What lies over it stays. */
export function closePage(matches: (route: OpenRoute) => unknown) {
  const stack = pageStack();
  const page = stack?.routes.find(matches);
  if (page) app.navigation.dispatch({ ...StackActions.pop(), source: page.key, target: stack?.key });
}

/**
 * Leaves the page that the patient sees. A busy phone may hear a button, or its own key, before it has drawn the page that
 * has just come, such as the first one of a critical reading: that one stays.
 */
export function goBack(options?: object | null) {
  if (container?.getCurrentRoute()?.name !== app.store.getState().navService.currentRouteName) return;
  dispatchNavAction({ ...CommonActions.goBack(), ...options } as NavigationAction);
}

/** Replaces the root stack's route. The root container must be held, but may still be getting ready. */
export function changeMode(routeName: BareRoute) {
  if (container) container.dispatch(StackActions.replace(routeName));
  else console.log('_navigator not defined');
}

export function changeNavMode(mode: 'guest' | 'patient' | BareRoute) {
  app.store.dispatch({ type: actions.CHANGE_NAV_MODE, navMode: mode });
  if (mode === 'guest') changeMode('GuestMode');
  else if (mode === 'patient') changeMode('PatientMode');
  else navigate(mode);
}

export function showTabBarModal() {
  track(CLICK_PLUS_BUTTON_ON_BOTTOM_DOCK);
  app.store.dispatch({ type: actions.SHOW_TAB_BAR_MODAL });
}

export const hideTabBarModal = () => app.store.dispatch({ type: actions.HIDE_TAB_BAR_MODAL });
