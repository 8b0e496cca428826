// The areas that a browser fetches late. The home tab and all that takes a reading, judges it, or notes a meal or a
// symptom is in none of them: it comes before the first screen, and so opens whenever the network goes.
// The test of the platform stands in each line, so that the bundler drops the other branch.
import { builtInArea, fetchedArea } from '../area';

export const health =
  process.env.EXPO_OS === 'web'
    ? fetchedArea(() => import('./health'))
    : builtInArea(() => require('./health') as typeof import('./health'));

export const chat =
  process.env.EXPO_OS === 'web'
    ? fetchedArea(() => import('./chat'))
    : builtInArea(() => require('./chat') as typeof import('./chat'));

export const carePlan =
  process.env.EXPO_OS === 'web'
    ? fetchedArea(() => import('./carePlan'))
    : builtInArea(() => require('./carePlan') as typeof import('./carePlan'));

export const education =
  process.env.EXPO_OS === 'web'
    ? fetchedArea(() => import('./education'))
    : builtInArea(() => require('./education') as typeof import('./education'));

export const settings =
  process.env.EXPO_OS === 'web'
    ? fetchedArea(() => import('./settings'))
    : builtInArea(() => require('./settings') as typeof import('./settings'));

export const rewards =
  process.env.EXPO_OS === 'web'
    ? fetchedArea(() => import('./rewards'))
    : builtInArea(() => require('./rewards') as typeof import('./rewards'));

export const onboarding =
  process.env.EXPO_OS === 'web'
    ? fetchedArea(() => import('./onboarding'))
    : builtInArea(() => require('./onboarding') as typeof import('./onboarding'));
