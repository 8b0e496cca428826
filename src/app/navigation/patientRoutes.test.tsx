/*
 * Compares the route tables with each other and with the names that other code puts together. The
 * tables are flattened to names and to entries: one test looks for doubles and lost names, the
 * other calls the screen loaders, so that a missing export shows here.
 */
import { educationRoutes } from './educationRoutes';
import { healthRoutes } from './healthRoutes';
import { homeRoutes } from './homeRoutes';
import { layoutRoutes, onlineActivityRoute } from './layoutRoutes';
import { settingsRoutes } from './settingsRoutes';

const groups = [layoutRoutes, homeRoutes, healthRoutes, educationRoutes, settingsRoutes, onlineActivityRoute];
const names = groups.flatMap(Object.keys);

const startCase = (code: string) => code[0] + code.slice(1).toLowerCase();
/**
 * 'BG' becomes 'Bg', as in MeasurementResultBg.
 */
const readings = ['BG', 'BP', 'HS', 'PO', 'TM'].map(startCase);

/** What other modules put together or compare at run time. */
const composed = [
  ...['QA7', 'QC6', 'RD6', 'BP7250', 'WL4', 'XP7', 'YT9C', 'ZA8'].map((model) => `MeasureWith${model}`),
  ...['QA7', 'RD6', 'WL4', 'QC6'].map((model) => `${model}ManualForm`),
  ...readings.flatMap((group) => [
    `MeasurementResult${group}`,
    `MeasurementManual${group}`,
    `${group}MeasurementList`,
    `${group}MeasurementDetail`,
  ]),
  'ContactUs',
];

test('every route is registered once, under the names that are composed at run time', () => {
  // An object can't hold a key twice, so a double stems from two groups: a name at places 3 and 9
  // has indexOf 3, and place 9 is listed.
  expect(names.filter((name, place) => names.indexOf(name) !== place)).toEqual([]);
  expect(composed.filter((name) => !names.includes(name))).toEqual([]);
});

test('every screen that a route names can be loaded', () => {
  const missing = groups
    .flatMap(Object.entries)
    .filter(([, route]) => route.screen && typeof route.screen() !== 'function')
    .map(([name]) => name);
  expect(missing).toEqual([]);
});
