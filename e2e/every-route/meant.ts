/*
 * Holds the exceptions to two checks of the app's pages: words with weak contrast, and words that
 * are cut off. MEANT ties colour pairs to the routes where they may stand, and isMeant searches it
 * for one pair on one route; the same pair on a route outside the pattern is not excused.
 * isCutOnPurpose goes by the route alone. Both are plain lookups without state.
 */
import type { RouteName } from '../../src/navigation/routes';

interface Meant {
  why: string;
  /** As the checker measures them: the words' colour on their ground's. */
  colours: string[];
  /**
   * Anchored at both ends, so that a longer name that merely contains a listed one is not excused.
   * Leave out the g flag: test() would then remember its position from one call to the next.
   */
  routes: RegExp;
}

/**
 * The outer group makes ^ and $ hold for all the alternatives. "MainFunctionality\w*" also takes
 * in MainFunctionalityWithEducation.
 */
const HOME = /^(Home|MainFunctionality\w*|(Exercise)?OnBoardingTutorial)$/;

/** Words whose colours the product's design fixes, although they stand out by less than 4.5 to 1. */
const MEANT: Meant[] = [
  {
    why: 'The label of a tab that is not open has the theme’s "inactive" tint.',
    colours: ['#bbbbbb on #ffffff'],
    routes: /^(Home|Health|Education|Settings|MainFunctionality\w*|\w+ForGP)$/,
  },
  {
    why: 'The discs beside the one in front are drawn at half opacity.',
    colours: ['#969a9c on #f6f8f9', '#eeefef on #dddedf'],
    routes: HOME,
  },
  {
    why: 'The "Triage Test Helper" of the testing mode is white on pure red.',
    colours: ['#ffffff on #ff0000'],
    routes: HOME,
  },
  {
    why: 'The note’s "Cancel" and "Done" are in the system blue.',
    colours: ['#007aff on #fafafa'],
    routes: /^NoteTextInput$/,
  },
  {
    why: 'The Omron monitor’s banner is white on orange, and on red after a failed sync.',
    colours: ['#ffffff on #ef973b', '#ffffff on #da6453'],
    routes: /^MeasureWithBP7250$/,
  },
  {
    why: 'A period’s label stands below its segment of the bar, in the segment’s colour.',
    colours: ['#f2b859 on #ffffff', '#f19487 on #ffffff', '#5dcbfa on #ffffff', '#f09837 on #ffffff'],
    routes: /^MonthlyHealthReport$/,
  },
  {
    why: 'The severity chip of the reading under discussion is white on the colour of its stage.',
    colours: ['#ef4545', '#ff862e', '#fdb543', '#69d376'].map((ground) => `#ffffff on ${ground}`),
    routes: /^ContactUs$/,
  },
  { why: '"New!" on a task is orange.', colours: ['#fd6536 on #ffffff'], routes: HOME },
  {
    why: 'A blood sugar stands in white on the colour of its severity, in the logbook and on its range bar.',
    colours: ['#ffffff on #36cc8d', '#ffffff on #fdb543', '#ffffff on #ff6464', '#ffffff on #f0666b'],
    routes: /^(Health|BgMeasurement(List|Detail)|MeasurementResultBg)$/,
  },
  {
    why: 'The level of an oxygen or a temperature stands in white on the colour of its severity.',
    colours: ['#ffffff on #69d376', '#ffffff on #ff862e', '#ffffff on #ef4545'],
    routes: /^((Po|Tm)MeasurementDetail|MeasurementResult(Po|Tm))$/,
  },
  {
    why: '"You haven’t entered anything" and its like are in pale grey italics.',
    colours: ['#b2b2b2 on #ffffff'],
    routes: /^(\w\wMeasurementDetail|MeasurementResult\w\w)$/,
  },
];

/**
 * Pair and route must match within the same entry. "#ffffff on #ff862e" passes on ContactUs and
 * PoMeasurementDetail, but not on BgMeasurementDetail. The pair is compared as a whole string, so
 * letter case and the order of the two colours count.
 */
export const isMeant = (route: RouteName, colours: string) =>
  MEANT.some((meant) => meant.colours.includes(colours) && meant.routes.test(route));

/** Where the app's own words may be cut: a row that names the first of its symptoms, and the tour's sample home tab. */
export const isCutOnPurpose = (route: RouteName) => /^(SymptomLogList|OnBoardingTutorial)$/.test(route);
