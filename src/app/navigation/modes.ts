import { builtInArea, fetchedArea } from './area';

/** What follows the loading screen: signing in, the home tab, and every screen that is in no area of its own. */
export const modes =
  process.env.EXPO_OS === 'web'
    ? fetchedArea(() => import('./areas/modes'))
    : builtInArea(() => require('./areas/modes') as typeof import('./areas/modes'));
