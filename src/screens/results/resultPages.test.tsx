import { act, fireEvent, screen } from '@testing-library/react-native';
import { initializePushNotificationAPI } from '#/api/pushNotifications';
import { cancelConnectingProcess } from '#/devices/sessions/rd6/measureWithRD6Slice';
import { backToHomePage } from '#/measurement/form/measureFormSlice';
import { goBack, navigate, openRoutes } from '#/navigation/navService';
import type { BareRoute } from '#/navigation/routes';
import { shownAlerts } from '#/platform/doubles/alert';
import { changeAppState, resetAppState } from '#/platform/doubles/foreground';
import { deliverNotification } from '#/platform/doubles/pushNotifications';
import { bloodSugar, pressure } from '#/testing/measureFormTesting';
import { openPages, pressBack, settle, startClock, tap } from '#/testing/resultsTesting';
import { conversationOf } from '../../../local-backend/domains/chat/conversation';

beforeEach(() => startClock());
afterEach(() => jest.useRealTimers());

const SENDING = 'Submitting result';
const REFUSED = 'Looks there is an issue of submitting your data, please try again';

/** A normal first reading of the day, with the question after it answered. */
async function takeReading(pages: ReturnType<typeof openPages>) {
  await pages.measure(118, 76);
  await tap('Not yet');
}

test('a reading waits offline without a word and goes out by itself when the network returns', async () => {
  const pages = openPages({ online: false });
  await takeReading(pages);
  screen.getByText('118');
  expect(screen.queryByText(SENDING)).toBeNull();
  await pressBack();
  expect(pages.front()).toBe('MeasurementResultBp');

  await pages.connect(true);
  screen.getByText('Result has been submitted');
  expect(pages.stored).toHaveLength(1);
  await settle(2000);
  expect(screen.queryByText('Result has been submitted')).toBeNull();
});

test('a result that has been sent doesn’t say the contrary while it makes way for the home tab', async () => {
  const pages = openPages();
  await takeReading(pages);
  await settle(3000);
  act(() => pages.dispatch(backToHomePage('BP')));
  expect(openRoutes().at(-1)).toMatchObject({ name: 'MeasurementResultBp', params: { handleIndicator: null } });
});

test('"Try again" sends the refused reading, and frees the page when it cannot', async () => {
  const pages = openPages();
  pages.backend.faults.add({ kind: 'refuse', path: 'measurement', times: 1 });
  await takeReading(pages);
  screen.getByText(REFUSED);

  await pages.connect(false);
  await tap('Try again');
  expect(screen.queryByText(REFUSED)).toBeNull();
  expect(screen.queryByText(SENDING)).toBeNull();
  await tap('Back to home page');
  expect(pages.front()).toBe('Home');

  await pages.connect(true);
  expect(pages.stored).toHaveLength(1);
});

test('a note that is typed while the reading is on its way reaches the care team', async () => {
  const pages = openPages({ online: false });
  await takeReading(pages);
  await tap('Notes for myself');
  pages.backend.faults.add({ kind: 'delay', path: 'measurement', milliseconds: 3000, times: 1 });
  await pages.connect(true);
  expect(pages.stored).toEqual([]);
  // The spinner doesn't cover the page that the patient writes on.
  expect(screen.queryByText(SENDING)).toBeNull();
  fireEvent.changeText(screen.getByPlaceholderText('Enter notes hint'), 'After a long walk');
  await tap('Done');
  screen.getByText(SENDING);
  await settle(5000);
  expect(pages.stored).toEqual([expect.objectContaining({ user_notes: 'After a long walk' })]);
});

test('a temperature is shown and sent like a blood pressure', async () => {
  const pages = openPages();
  const result = { value: { temperature: 98.6 }, unit: 'F', deviceModel: 'YT9C' } as const;
  await act(async () => navigate('MeasureWithYT9C'));
  await act(async () => pages.dispatch({ type: 'MEASURE_WITH_YT9C::MEASUREMENT_RESULT', ...result }));
  await settle();
  expect(pages.stored).toEqual([expect.objectContaining({ type: 'TM' })]);
  await settle(3000);
  screen.getByText(/98\.6/);
  await tap('Back to home page');
  expect(pages.front()).toBe('Home');
});

test('going back from the notes changes nothing', async () => {
  const pages = openPages();
  await takeReading(pages);
  await settle(3000);
  await tap('Notes for myself');
  fireEvent.changeText(screen.getByPlaceholderText('Enter notes hint'), 'Never mind');
  await pressBack();
  expect(pages.front()).toBe('MeasurementResultBp');
  screen.getByText('You haven’t enter anything');
});

test('going back from the notes leaves the result open over a file of the chat', async () => {
  const pages = openPages();
  for (const page of ['Chat', { routeName: 'ChatSharedFile', params: { itemIndex: 0 } }] as const) {
    await act(async () => navigate(page));
  }
  await takeReading(pages);
  await settle(3000);
  await tap('Notes for myself');
  await pressBack();
  expect(pages.front()).toBe('MeasurementResultBp');
});

test.each([
  ['Yes, I did', true, 'Took medication'],
  ['Not yet', false, 'Did not take medication'],
  ["I'm not taking any", false, "I'm not taking any"],
])('the question after the reading: %s', async (answer, hadMedicine, shown) => {
  const pages = openPages();
  await pages.measure(118, 76);
  await pressBack();
  expect(pages.front()).toBe('BpMedication');
  expect(screen.queryByRole('button', { selected: true })).toBeNull();
  await tap(answer);
  expect(pages.front()).toBe('MeasurementResultBp');
  expect(pages.stored[0]).toMatchObject({ hadMedicine });
  await settle(3000);
  screen.getByText(shown);

  // Opened again, it shows the answer, and the next one leads back here.
  await tap('Medication');
  expect(screen.getByRole('button', { selected: true })).toHaveTextContent(answer);
  await tap('Yes, I did');
  expect(pages.front()).toBe('MeasurementResultBp');
  await settle();
  expect(pages.stored[0]).toMatchObject({ hadMedicine: true });
});

test('the care team gets the reading, then the question, and the chat opens', async () => {
  const pages = openPages();
  await pages.measure(118, 76, true);
  await tap('Not yet');
  await settle(3000);
  await tap('New chat with us');
  screen.getByText('118/76');
  fireEvent.changeText(screen.getByPlaceholderText('Enter your question here'), ' Is this fine? ');
  await tap('Send');
  expect(pages.front()).toBe('Chat');
  await settle();
  const received = conversationOf(pages.backend.services.patients[0]).items.map(({ payload }) => payload);
  expect(received.filter(({ type }) => type !== 'ACK').slice(-2)).toMatchObject([
    { type: 'measurement', systolic: 118, diastolic: 76, arrhythmia: true, dataId: pages.stored[0].id },
    { type: 'text', text: 'Is this fine?' },
  ]);
  act(() => screen.unmount());
});

test('the way home is open right after "Submit later"', async () => {
  const pages = openPages();
  pages.backend.faults.add({ kind: 'refuse', path: 'measurement' });
  await takeReading(pages);
  await tap('Submit later');
  fireEvent.press(screen.getByText('Back to home page'));
  await settle();
  expect(pages.front()).toBe('Home');
});

test('"Cancel" over the chat, while the device connects, closes the measuring page', async () => {
  const pages = openPages();
  for (const page of ['MeasureWithRD6', 'Chat'] as const) await act(async () => navigate(page));
  act(() => pages.dispatch(cancelConnectingProcess()));
  expect(pages.front()).toBe('Chat');
  await pressBack();
  expect(pages.front()).toBe('Home');
});

describe('over a reading', () => {
  const goTo = async (...routes: BareRoute[]) => {
    for (const route of routes) await act(async () => navigate(route));
    await settle();
  };

  test('a question about a meal, asked from the chat, leaves its pages open', async () => {
    const { front, enterByHand } = openPages();
    await enterByHand();
    await goTo('Chat', 'ViewFoodEntry');
    await tap('New chat with us');
    expect(front()).toBe('Chat');
    await pressBack();
    expect(front()).toBe('MeasurementManualBp');
  });

  test('the end of the session waits for a result that hasn’t been seen', async () => {
    const pages = openPages();
    await takeReading(pages);
    await settle(3000);
    await tap('Back to home page');
    await goTo('MeasureWithRD6', 'Chat');
    // The medication has just been asked about.
    await act(async () => pages.dispatch(pressure(171, 105)));
    await settle();
    shownAlerts.length = 0;
    act(() => pages.dispatch({ type: 'REMEMBER_ME::REJECT_LOAD_ARTICLES', error: 'Session invalid or expired' }));
    await settle();
    expect([pages.front(), shownAlerts]).toEqual(['Chat', []]);
    await pressBack();
    await settle(3000);
    screen.getByText('171');
    await tap('Back to home page');
    expect(shownAlerts).toHaveLength(1);
  });

  test('one that came behind other apps is not closed by the reminder that leads back', async () => {
    resetAppState();
    const pages = openPages();
    const tapReminder = async () => {
      const data = { aps: { messageType: 'MEASUREMENT_REMINDER' } };
      deliverNotification({ message: 'Time to measure', userInteraction: true, data, finish: () => {} });
      await settle(3000);
    };
    initializePushNotificationAPI(pages.app);
    act(() => pages.dispatch({ type: 'NAV_SERVICE::CHANGE_NAV_MODE', navMode: 'patient' }));
    await takeReading(pages);
    await settle(3000);
    await tap('Back to home page');
    await goTo('MeasureWithRD6');
    act(() => changeAppState('background'));
    await act(async () => pages.dispatch(pressure(131, 85)));
    await settle();
    act(() => changeAppState('active'));
    await tapReminder();
    expect(pages.front()).toBe('MeasurementResultBp');
    // By now it has been read.
    await tapReminder();
    expect(pages.front()).toBe('Home');
  });

  test.each(['an entry', 'a result under the chat'])('a blood sugar takes the place of %s', async (former) => {
    const pages = openPages();
    if (former === 'an entry') await pages.enterByHand();
    else await takeReading(pages);
    if (former !== 'an entry') await goTo('Chat');
    await goTo('MeasureWithQA7');
    await act(async () => pages.dispatch(bloodSugar(110, 'QA7')));
    await settle();
    await pressBack();
    expect(pages.front()).toBe('MedicationAndActivities');
    act(() => goBack());
    expect(pages.front()).toBe('Home');
  });

  test('a stored reading that is looked at makes way for the new one’s result', async () => {
    const pages = openPages();
    await takeReading(pages);
    await settle(3000);
    await tap('Back to home page');
    await goTo('MeasureWithRD6', 'Chat', 'BpMeasurementDetail');
    await act(async () => pages.dispatch(pressure(131, 85)));
    await settle();
    expect(pages.front()).toBe('MeasurementResultBp');
  });
});
