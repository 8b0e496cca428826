/*
 * Checks which pop-up of the home page comes up, in what order, and what is left after an answer.
 * Some tests open whole pages in a test app, send it actions and press buttons as a patient would.
 * The table of cases skips the drawing and asks the rows directly which is due for a given state.
 * A fake clock drives the waiting, so steps have to settle before anything is looked up.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { Platform } from 'react-native';
import { PillButton } from '#/components/buttons/PillButton';
import { translator } from '#/i18n/translator';
import { goBack, navigate } from '#/navigation/navService';
import { openedAddresses, resetAddresses } from '#/platform/doubles/openAddress';
import { shownPage } from '#/platform/doubles/webPage';
import { FAQ_SITE } from '#/platform/environments';
import { NativeUtils } from '#/platform/nativeUtils';
import type { AppState, PlainAction } from '#/store/store';
import { openPages, settle, startClock } from '#/testing/resultsTesting';
import { createTestApp } from '#/testing/testApp';
import { HomePage } from '../HomePage';
import { HomeStateProvider, initialHomeState, useChangeHomeState } from '../homeState';
import { SupportTovicPage } from '../newApp/SupportTovicPage';
import { firstDue, ModalComponent } from './ModalComponent';
import { POPUPS } from './popupRows';
import { SelfAssignmentInvitationPop } from './SelfAssignmentInvitationPop';

/**
 * Looking the button up by role throws unless exactly one matches, so each press also asserts that
 * the button is there. The waits on both sides let the page catch up before the press and before
 * the next check.
 */
async function press(name: string) {
  await settle(1000);
  fireEvent.press(screen.getByRole('button', { name }));
  await settle();
}

/**
 * Keeps the introduction to exercise from being due, since it would otherwise stand before rows
 * further down, such as the monthly report and the rewards.
 */
const KNOWS_EXERCISE: PlainAction = { type: 'MEASURE_FORM::DISMISS_ONBOARDING_EXERCISE', stepBack: false };

/**
 * Opens the page offline, which the rating test relies on: what is submitted stays in the queue
 * and can be read there.
 */
async function open(Home: typeof HomePage, ...actions: PlainAction[]) {
  const pages = openPages({ Home, online: false });
  act(() => [KNOWS_EXERCISE, ...actions].forEach(pages.dispatch));
  await settle();
  return pages;
}

// Months count from zero, so this is noon on 4 June 2025, local time.
beforeEach(() => startClock(new Date(2025, 5, 4, 12).getTime()));
// Restoring the mocks also undoes the replaced properties, such as the locale and the platform, so
// they don't leak into the next test.
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
  resetAddresses();
});

/**
 * The tests below send this three times to make the rating pop-up due.
 */
const COUNT: PlainAction = { type: 'APP_RATING::COUNT_MEASUREMENT' };

// The actions are sent in another order than the pop-ups are expected in: the consent form is sent
// last and comes first. Only the order of the rows can explain that.
test('pop-ups that are due together come in their order, and wait while another page is in front', async () => {
  // The alarm tutorial, last in the list below, needs a device that refuses exact alarms.
  jest.spyOn(NativeUtils, 'canScheduleExactAlarms').mockResolvedValue(false);
  await open(
    HomePage,
    { type: 'MHR::RESOLVE_LOAD_MHR', res: [{ id: 'first' }, { id: 'second' }] },
    { type: 'AUTHORITY_STATUS::SHOW_BLUETOOTH_TUTORIAL' },
    ...[COUNT, COUNT, COUNT],
    { type: 'APP_DOWNLOAD::SHOW_APP_DOWNLOAD_POPUP' },
    { type: 'APP_VERSION_CHECK::SHOW_OPTIONAL_UPDATE_POPUP' },
    { type: 'VIDEO_MEETING::RESOLVE_LOAD_CONSENT', consentEntry: { id: '1', consent: false, content: '<p>Terms</p>' } },
  );
  await press('Close');
  act(() => navigate('Timer'));
  await settle();
  // Hidden elements are included because a page in the background may still be mounted. Finding
  // nothing means that the pop-up isn't drawn at all, not just covered.
  expect(screen.queryByText('Have questions about the consent form?', { includeHiddenElements: true })).toBeNull();
  act(() => goBack());

  // Each pair is a title and the button that answers it. The title has to be there before the
  // press and gone after it, so a pop-up that comes too early, too late or twice fails the test.
  for (const [title, answer] of [
    ['Have questions about the consent form?', 'Got it, I’ll sign it later'],
    ['App update available', 'Update later'],
    ['The new Halvora app is here', 'Close'],
    ['Enjoying Halvora?', 'Cancel'],
    ['BluetoothOffDescription', 'I know how to turn on'],
    ['Your Monthly Health Report is ready for you to review!', 'Dismiss'],
    ['New Rewards Available', 'Close'],
    ['Allow Alarms & Reminders', 'I know how to turn on'],
  ]) {
    await settle();
    screen.getByText(title);
    await press(answer);
    expect(screen.queryByText(title)).toBeNull();
  }
  screen.getByText('Halvora+ is here!');
});

// The rewards are dismissed beforehand, or they would come up after the update and take the place
// of the reminder.
test('a timer that runs out waits for the pop-up that is open', async () => {
  const { dispatch } = await open(
    HomePage,
    { type: 'REMEMBER_ME::DISMISS_REWARD_INDICATOR' },
    {
      type: 'CARE_PLAN::RESOLVE_LOAD_PROGRAMS',
      programs: [{ id: '1', tasks: [], organization: {} }],
      addsOn: { vitals: [{ type: 'BP', repeat: 'DAILY', target: 2 }] },
    },
    { type: 'APP_VERSION_CHECK::SHOW_OPTIONAL_UPDATE_POPUP' },
  );
  // The timer ends while the update pop-up is open. The reminder must not show over it, but must
  // not be lost either: it is expected right after the answer.
  act(() => dispatch({ type: 'NOTIFICATIONS::ON_TIMER_TICK_BP', timerId: '1' }));
  expect(screen.queryByText('Measure Now')).toBeNull();
  await press('Update later');
  screen.getByRole('heading', { name: 'Time to recheck your Blood Pressure' });
});

test('stars and words outlast a more urgent pop-up, and are queued once', async () => {
  const { dispatch, app } = await open(HomePage, COUNT, COUNT, COUNT);
  // The optional update stands above the rating in the rows, so it takes the modal and the rating
  // pop-up is unmounted. What was entered has to be kept outside the component to survive this.
  const interrupt = async () => {
    act(() => dispatch({ type: 'APP_VERSION_CHECK::SHOW_OPTIONAL_UPDATE_POPUP' }));
    await press('Update later');
  };
  // Index 2 is the third star, which gives the rating of 3 expected at the end.
  fireEvent.press(screen.getAllByRole('radio')[2]);
  await press('Submit');
  fireEvent.changeText(screen.getByLabelText('Please tell us how we can improve'), 'Larger numbers');
  // The first round interrupts between typing and submitting, the second after the words have been
  // submitted once.
  for (const _time of ['first', 'second']) {
    await interrupt();
    await press('Submit');
  }
  // Matching against an array also compares its length, so a second queued request would fail
  // here.
  expect(app.store.getState().appRating.offlineRatingRequests).toMatchObject([
    { rating: 3, feedback: 'Larger numbers' },
  ]);
});

type Stored = Parameters<typeof createTestApp>[0];

/**
 * The ids are the positions as strings: a follow-up and then an initial visit get '0' and '1'. The
 * cast spares the cases the other fields of an appointment.
 */
const visits = (...types: string[]) => types.map((type, index) => ({ id: `${index}`, type })) as never;
/**
 * The change belongs to visit '1', here the only initial one. In the later case both visits are
 * initial, and as '0' comes before it, nothing is announced.
 */
const GOALS_CHANGED: Stored = {
  videoMeeting: { visitHasBehavioralChange: '1' },
  carePlan: { appointments: visits('FOLLOW_UP', 'INIT') },
};
/**
 * The given fields are spread last, so a case can replace the content, as the blank form does.
 */
const form = (entry: object) => ({ videoMeeting: { consentEntry: { id: '1', content: 'Terms', ...entry } } });
const DISCHARGED = { programs: [{ status: 'DISCHARGED' }] as never };
const REWARDS = { functionality: { skipRewardPopup: false } };

// Each case has a title, the slice fields that differ from a quiet app, and the name of the row
// expected first. Undefined means that no row at all is due.
test.each<[string, Stored, string | undefined]>([
  ['an unsigned form', form({}), 'consent form'],
  ['a blank form', form({ content: ' \n' }), undefined],
  ['a signed form', form({ consent: true }), undefined],
  [
    'no notifications',
    { authorityStatus: { notificationStatus: 'denied', openAppCountsAfterLogin: 1 } },
    'notifications',
  ],
  ['the same before the patient mode', { authorityStatus: { notificationStatus: 'denied' } }, undefined],
  ['exercise not introduced yet', { measureForm: { onBoardingExercise: true } }, 'exercise'],
  ['answers sent', { selfAssignment: { submitted: true } }, 'self-assessment sent'],
  [
    'the same without visits',
    { selfAssignment: { submitted: true }, functionality: { visitHistory: false } },
    undefined,
  ],
  ['new rewards', REWARDS, 'rewards'],
  ['the same on a loaner phone', { ...REWARDS, rememberMe: { isLoanerPhone: true } }, undefined],
  ['the same after a discharge', { ...REWARDS, carePlan: DISCHARGED }, undefined],
  ['goals changed in the first visit', GOALS_CHANGED, 'goals changed'],
  ['the same in a later one', { ...GOALS_CHANGED, carePlan: { appointments: visits('INIT', 'INIT') } }, undefined],
  [
    'the same during the meeting',
    { ...GOALS_CHANGED, videoMeeting: { visitHasBehavioralChange: '1', meetingStatus: 2 } },
    undefined,
  ],
])('%s', (_case, fields, due) => {
  expect(dueWith(fields)).toBe(due);
});

test('changed goals are announced in English only', () => {
  jest.replaceProperty(translator, 'locale', 'es');
  expect(dueWith(GOALS_CHANGED)).toBeUndefined();
});

function dueWith(fields: Stored = {}) {
  // Rewards and exercise are switched off here because they would be due by themselves. A case
  // that is about them switches them on again.
  const quiet = createTestApp({
    functionality: { skipRewardPopup: true },
    measureForm: { onBoardingExercise: false },
  }).store.getState();
  // Merges one level deep, into a new object: a case that gives only the consent entry keeps the
  // other fields of that slice, and the state of the store isn't changed.
  const slices = Object.entries(quiet).map(([key, slice]) => [
    key,
    Object.assign({}, slice, fields[key as keyof AppState]),
  ]);
  // Uses the page state as it is at the start, so the notification flag is already set and only
  // the store decides that case.
  return firstDue(POPUPS, Object.fromEntries(slices), initialHomeState)?.name;
}

/** Stands for a visit that can't have the camera. */
function Visit() {
  const change = useChangeHomeState();
  return <PillButton label="Join" onPress={() => change({ cameraPermissionBlocked: true })} />;
}

/**
 * The button and the modal share one provider. Under separate ones, the flag set by the button
 * would never reach the pop-up.
 */
const HostWithVisit = () => (
  <HomeStateProvider>
    <Visit />
    <ModalComponent />
  </HomeStateProvider>
);

test('the camera tutorial leads to the settings, and opens on its lesson the next time', async () => {
  await open(HostWithVisit, { type: 'REMEMBER_ME::DISMISS_REWARD_INDICATOR' });
  // Join sets the flag, OK moves on from the first pop-up to the lesson, and the last button opens
  // the settings and closes the tutorial.
  for (const name of ['Join', 'OK', 'Go to set']) await press(name);
  expect(openedAddresses).toEqual(['settings']);
  expect(screen.queryByText('Go to set')).toBeNull();
  // No OK is needed this time, because the lesson flag has stayed in the page state.
  await press('Join');
  screen.getByText('Go to set');
});

test('the invitation to the questions is skipped only at the second asking', async () => {
  const onSkip = jest.fn();
  await open(() => <SelfAssignmentInvitationPop onStart={() => {}} onSkip={onSkip} />);
  await press('Skip for now');
  expect(onSkip).not.toHaveBeenCalled();
  await press('Skip for now');
  expect(onSkip).toHaveBeenCalledTimes(1);
});

describe('the support page', () => {
  // The page's messages arrive as text, so they are serialized here as a web page would do it.
  const send = (message: unknown) => act(() => shownPage()?.send(JSON.stringify(message)));

  test('is in the patient’s language and keeps to its site', async () => {
    jest.replaceProperty(translator, 'locale', 'vn');
    await open(SupportTovicPage);
    const list = `${FAQ_SITE}/pages/tovic-faqs/vi`;
    // The first link carries the site's own address in its query, so a check that merely looks for
    // that address somewhere in the link would wrongly keep it inside. The second is expected
    // neither to load nor to be opened.
    for (const link of [`https://elsewhere.test/?from=${FAQ_SITE}`, 'intent://other-app']) {
      act(() => void shownPage()?.follow(link));
    }
    expect(shownPage()?.address).toBe(list);
    send({ goTo: 'settings' });
    // Null is valid JSON but has no fields to read. It must be passed over without an error or
    // another opened address.
    send(null);
    expect(openedAddresses).toEqual([`https://elsewhere.test/?from=${FAQ_SITE}`, 'settings']);
  });

  test('on Android takes its title from the pages’ messages', async () => {
    await open(SupportTovicPage);
    jest.replaceProperty(Platform, 'OS', 'android');
    send({ title: 'Where are my readings?' });
    screen.getByText('Where are my readings?');
    // The general title of the questions is not taken over: the page goes back to its own heading.
    send({ title: 'Frequently Asked Questions' });
    screen.getByText('Support for Halvora+');
  });
});
