import { isInMeeting } from '#/platform/meetingTypes';
import type { AppServices } from '#/store/services';
import { nextChange } from '#/store/store';
import { isPageOpen, navigate, type OpenRoute, openRoutes, wasSeen } from './navService';
import type { RouteParams } from './routes';

/** A device or the patient is at it; its questions, triage or advice are still to come; its result shows. */
const PAGES = {
  measuring: /^Measure(With|mentManual)/,
  asked: /^(Triage|BpMedication|MedicationAndActivities|TimePeriod|NoteTextInput|MoodInput)/,
  told: /^MeasurementResult/,
};

type Stage = keyof typeof PAGES;

const pageStage = (name: string) => (Object.keys(PAGES) as Stage[]).find((stage) => PAGES[stage].test(name));

/** How far a reading is that has come to this page. */
export function stageAt(page: OpenRoute) {
  const { name, params } = page;
  const stage = pageStage(name);
  if (stage === 'told' && !wasSeen(page)) return 'asked';
  // What is answered anew, or of one's own accord, belongs to the page under it: a result, or a stored reading's.
  const isOfNewReading = name.startsWith('Triage') || (params && 'firstEdit' in params && params.firstEdit);
  return stage === 'asked' && !isOfNewReading ? undefined : stage;
}

/** How far the reading is that is being taken, if any. A stored one that is looked at is none. */
export const readingStage = () => openRoutes().map(stageAt).findLast(Boolean);

const yes = () => true;
const no = () => false;
const overChat = (page: string) => page === 'Chat';
/** Over one that isn't the reading's own, such as the chat. */
const overOther = (page: string) => !pageStage(page);
const overEntry = (page: string) => overOther(page) || page.startsWith('MeasurementManual');
const overSugar = (page: string) => overOther(page) || page === 'MeasurementResultBg';

/**
 * Who may come while a reading is being taken, by the page in front. Whoever may not waits until the last page of that
 * reading has been left, in whatever way, and asks then whether it still holds. The meter's page doesn't wait.
 */
const MAY_COME = {
  sessionExpired: { measuring: no, asked: no, told: overChat },
  /** Or the end of the app, or of an enrolment. */
  hold: { measuring: no, asked: no, told: no },
  /** It closes all pages. */
  homeTab: { measuring: no, asked: no, told: yes },
  tappedPage: { measuring: yes, asked: no, told: yes },
  /** Once a tap has had to wait, it lets the result be read. */
  lateTap: { measuring: no, asked: no, told: no },
  /** It covers whatever is in front, which may be a message that the patient reads over the reading. */
  shareSheet: { measuring: overOther, asked: overOther, told: overOther },
  pluggedInMeter: { measuring: overEntry, asked: no, told: overOther },
  bloodOnItsStrip: { measuring: overEntry, asked: no, told: overSugar },
  /** What a device has measured on its own page. */
  result: { measuring: yes, asked: no, told: no },
  /** One that has waited, or a strip's value while the meter's page isn't open. */
  nextReading: { measuring: no, asked: no, told: no },
};

type Comer = keyof typeof MAY_COME;

export function mayCome(who: Comer) {
  const stage = readingStage();
  // While the app is held no page can open.
  if (!stage && who === 'nextReading') return !isPageOpen((page) => page.endsWith('BlockerScreen'));
  return !stage || MAY_COME[who][stage](openRoutes().slice(-1)[0].name);
}

/** Goes on in the chat. Its way back leads to the home tab, or to what is still under way, also under the open chat. */
export function goOnInChat(params?: RouteParams['Chat']) {
  if (mayCome('homeTab') && !isPageOpen((page) => page === 'Chat')) navigate('Home');
  navigate({ routeName: 'Chat', params });
}

/** Settles as soon as it may come, and ends no video visit: ask again what still holds. */
export async function untilItMayCome(who: Comer, { store }: AppServices) {
  const endsVisits = who === 'hold' || who === 'sessionExpired';
  const wouldEndVisit = () => endsVisits && isInMeeting(store.getState().videoMeeting.meetingStatus);
  while (!mayCome(who) || wouldEndVisit()) await nextChange(store);
}
