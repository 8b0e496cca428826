import { track } from '#/analytics/client';
import * as events from '#/analytics/events';

const DOCK_EVENTS: Partial<Record<string, string>> = {
  Home: events.CLICK_HOME_BUTTON_ON_BOTTOM_DOCK,
  Health: events.CLICK_HEALTH_BUTTON_ON_BOTTOM_DOCK,
  Education: events.CLICK_EDUCATION_BUTTON_ON_BOTTOM_DOCK,
  Settings: events.CLICK_SETTINGS_BUTTON_ON_BOTTOM_DOCK,
  HomeForGP: events.CLICK_HOME_BUTTON_ON_GP_PAGE,
  HistoryForGP: events.CLICK_HISTORY_BUTTON_ON_GP_PAGE,
  AccountForGP: events.CLICK_ACCOUNT_BUTTON_ON_GP_PAGE,
};

/** On the next frame, so that the press shows first. */
export const pressTab = (routeName: string, navigation: { navigate(routeName: string): void }) =>
  requestAnimationFrame(() => {
    const event = DOCK_EVENTS[routeName];
    if (event) track(event);
    navigation.navigate(routeName);
  });
