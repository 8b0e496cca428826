import { act, fireEvent, screen } from '@testing-library/react-native';
import { FlatList } from 'react-native';
import { newPhotoSaved } from '#/features/chat/photoSlice';
import { viewFoodEntry } from '#/features/food/foodEntryFormSlice';
import { dayjs } from '#/i18n/dates';
import { viewMeasurement, viewShareMeasurement } from '#/measurement/form/measureFormSlice';
import { viewShareMeasurements } from '#/measurement/readings/view';
import { navigate, openRoutes } from '#/navigation/navService';
import { groupRoutes } from '#/navigation/routes';
import { shared } from '#/platform/doubles/sharing';
import type { Thunk } from '#/store/store';
import { renderIn } from '#/testing/AppFrame';
import { bloodSugar } from '#/testing/measureFormTesting';
import { phone, reading, setOnline, take } from '#/testing/measurementsTesting';
import { openPages, pressBack, settle, startClock, tap, tapTogether } from '#/testing/resultsTesting';
import { VITAL_GROUP_BG, VITAL_GROUP_BP } from '#/vitals/vitalGroups';
import { readingsOf } from '../../../local-backend/readings';
import { MeasurementDetailPage } from './detail/MeasurementDetailPage';

beforeEach(() => startClock());
afterEach(() => jest.useRealTimers());

const HOUR = 3_600_000;

/** So many blood pressures in the back end, an hour apart. */
function history(pages: ReturnType<typeof openPages>, count: number) {
  const store = readingsOf(pages.backend.services.patients[0]);
  for (let index = 0; index < count; index += 1) {
    store.add({
      type: 'BP',
      date: Date.now() - (count - index) * HOUR,
      systolic_blood_pressure: { value: 118, unit: 'mmHg' },
      diastolic_blood_pressure: { value: 76, unit: 'mmHg' },
      heart_rate: { value: 64, unit: 'beats/min' },
    });
  }
}

async function openList(count: number) {
  const pages = openPages();
  history(pages, count);
  await act(async () => navigate('BpMeasurementList'));
  await settle(1000);
  return pages;
}

const list = () => screen.UNSAFE_getByType(FlatList);
const ids = () => (list().props.data as { id: string }[]).map(({ id }) => id);

async function reachEnd() {
  // The platform tells it several times.
  act(() => {
    for (let times = 0; times < 3; times += 1) list().props.onEndReached();
  });
  await settle(600);
}

test('the list loads itself and pages to the last reading, past a page that fails', async () => {
  const pages = await openList(130);
  expect(ids()).toHaveLength(50);
  await reachEnd();
  expect(ids()).toHaveLength(100);

  pages.backend.faults.add({ kind: 'refuse', path: 'measurement/search', times: 1 });
  await reachEnd();
  expect(ids()).toHaveLength(100);
  await tap('Load more failed');
  expect(screen.queryByText('Load more failed')).toBeNull();
  expect(new Set(ids()).size).toBe(130);
  expect(ids()).toHaveLength(130);
});

test('an end that is reached while the first page is loaded anew brings the next one', async () => {
  const pages = await openList(80);
  const release = pages.backend.faults.hold('measurement/search');
  act(() => list().props.refreshControl.props.onRefresh());
  await settle();
  await reachEnd();
  release();
  await settle(1000);
  expect(ids()).toHaveLength(80);
});

test('a list that only knows what this phone has taken loads the others', async () => {
  const pages = openPages();
  history(pages, 3);
  act(() => take(pages.app, reading('BP', Date.now() / 1000)));
  await settle();
  await act(async () => navigate('BpMeasurementList'));
  await settle(1000);
  expect(ids()).toHaveLength(4);
});

test('a list that stays open overnight has yesterday’s readings in the morning, and its chart today’s', async () => {
  jest.setSystemTime(new Date(2026, 5, 17, 10));
  const pages = await openList(1);
  screen.getByText(/^\d+:\d\d [AP]M$/);
  jest.setSystemTime(Date.now() + 24 * HOUR);
  act(() => pages.dispatch({ type: 'APP_STATE::MINUTE_BEGAN' }));
  await settle(1000);
  screen.getByText(/^\d\d\/\d\d\/\d{4}$/);
  expect(pages.app.store.getState().chart.BP.tMax).toBeGreaterThan(Date.now());
});

test('a list without readings asks once', async () => {
  const send = jest.spyOn(globalThis, 'fetch');
  await openList(0);
  screen.getByText("You don't have any Blood Pressure measurements");
  const requests = send.mock.calls.length;
  await settle(10_000);
  expect(send.mock.calls).toHaveLength(requests);
});

test('a first page that fails can be asked for again', async () => {
  const pages = openPages();
  history(pages, 3);
  pages.backend.faults.add({ kind: 'refuse', path: 'measurement/search', times: 1 });
  await act(async () => navigate('BpMeasurementList'));
  await settle();
  await tap('Retry');
  expect(ids()).toHaveLength(3);
});

test('the period moves the chart, not the list, and ends with the visit', async () => {
  const pages = await openList(3);
  const days = () => {
    const { tMin, tMax } = pages.app.store.getState().chart.BP;
    return Math.round((tMax - tMin) / (24 * HOUR));
  };
  await tap('3 MONTHS');
  expect(days()).toBe(99);
  expect(ids()).toHaveLength(3);
  await pressBack();
  expect(days()).toBe(15);
  expect(pages.app.store.getState().measurements.timePeriod).toBe('TWO_WEEK');
});

test('a chart that was opened off line is loaded when the network is back', async () => {
  const pages = openPages({ online: false });
  history(pages, 3);
  act(() => take(pages.app, reading('BP', Date.now() / 1000, { vitals: { systolic: 185, diastolic: 122 } })));
  await act(async () => navigate('BpMeasurementList'));
  await settle(1000);
  const points = () => pages.app.store.getState().chart.BP.vitals.systolic;
  expect(points()).toEqual([]);
  act(() => setOnline(pages.app, true));
  await settle(1000);
  expect(points().length).toBeGreaterThanOrEqual(3);
});

test('a reading that cannot be judged is listed and shown without a stage', async () => {
  const pages = openPages({ online: false });
  act(() => take(pages.app, reading('BP', 1, { vitals: { systolic: 185 } })));
  await act(async () => navigate('BpMeasurementList'));
  await settle();
  expect(screen.queryByText('Normal')).toBeNull();
  await tap('185/--');
  expect(pages.front()).toBe('BpMeasurementDetail');
  screen.getByText('185');
  expect(screen.getAllByText('--')).toHaveLength(2);
});

test('a note written on the detail page reaches the back end once', async () => {
  const pages = await openList(2);
  await tap('118/76');
  await tap('Notes for myself');
  fireEvent.changeText(screen.getByPlaceholderText('Enter notes hint'), 'After a long walk');
  await tap('Done');
  screen.getByText('After a long walk');
  await pressBack();
  expect(pages.front()).toBe('BpMeasurementList');
  expect(pages.stored.map(({ user_notes }) => user_notes)).toContain('After a long walk');
  expect(pages.app.store.getState().measureForm.noteField).toBe('');
});

test.each(['BP', 'BG'] as const)(
  'a note waits under the chat while one is written on another reading: %s',
  async (group) => {
    const pages = openPages({ online: false });
    const goTo = async (work: Thunk<void>) => {
      await act(async () => pages.dispatch(work));
      await settle();
    };
    const write = (note: string) =>
      fireEvent.changeText(screen.getAllByPlaceholderText('Enter notes hint').at(-1)!, note);
    const other = reading(group, 2);
    act(() => {
      for (const each of [reading('BG', 1), other]) take(pages.app, each);
    });
    await act(async () => navigate('BgMeasurementList'));
    await goTo(viewMeasurement(reading('BG', 1)));
    await tap('Notes for myself');
    write('After the cake');
    await act(async () => navigate('Chat'));
    await goTo(viewShareMeasurements({ vitalName: group, duration: 'TWO_WEEK' }, groupRoutes(group).list));
    await goTo(viewMeasurement(other));
    await tap('Notes for myself');
    write('After the run');
    await tap('Done');
    for (let pressed = 0; pressed < 3; pressed += 1) await pressBack();
    await tap('Done');
    screen.getByText('After the cake');
    const { BG, BP } = pages.app.store.getState().measurements;
    const notes = [BG, BP].flatMap(({ offlineMeasurements }) => offlineMeasurements.map(({ meta }) => meta.note));
    expect(notes).toEqual(['After the cake', 'After the run']);
  },
);

test.each(['stored', 'new'])(
  'what is answered over the chat stays, though the same reading waits below: %s',
  async (age) => {
    const pages = openPages({ online: false });
    const held = () => pages.app.store.getState().measurements.BG.offlineMeasurements[0];
    if (age === 'stored') {
      act(() => take(pages.app, reading('BG', 1)));
      await act(async () => pages.dispatch(viewMeasurement(held())));
    } else {
      await act(async () => navigate('MeasureWithQA7'));
      await act(async () => pages.dispatch(bloodSugar(110)));
      for (const answer of ['None of above applies', 'Next', 'During sleep', 'Next']) await tap(answer);
    }
    await tap('Mood and Symptoms');
    await act(async () => navigate('Chat'));
    const { tempId: id, vitalGroup } = held();
    await act(async () => pages.dispatch(viewShareMeasurement({ id, vitalGroup })));
    for (const answer of ['Medication & Activities', 'Took Insulin', 'Done', 'Notes for myself']) await tap(answer);
    fireEvent.changeText(screen.getByPlaceholderText('Enter notes hint'), 'After the cake');
    await tap('Done');
    for (let pressed = 0; pressed < 2; pressed += 1) await pressBack();
    for (const answer of ['Sad', 'Done']) await tap(answer);
    screen.getByText('Took Insulin');
    await tap('Notes for myself');
    await tap('Done');
    expect(held()).toMatchObject({ hadInsulin: true, moodTags: ['Sad'], meta: { note: 'After the cake' } });
  },
);

test.each([
  ['page', []],
  ['note page', ['Notes for myself', 'Done']],
])('a note that is written over the chat stays, though the %s of the same reading waits below', async (_, buttons) => {
  const pages = openPages({ online: false });
  act(() => take(pages.app, reading('BG', 1)));
  await act(async () => pages.dispatch(viewMeasurement(reading('BG', 1))));
  for (const button of buttons.slice(0, 1)) await tap(button);
  await act(async () => navigate('Chat'));
  await act(async () => pages.dispatch(viewShareMeasurement({ id: 'BG 1', vitalGroup: { name: 'BG' } })));
  await tap('Notes for myself');
  fireEvent.changeText(screen.getByPlaceholderText('Enter notes hint'), 'After the cake');
  await tap('Done');
  for (let pressed = 0; pressed < 2; pressed += 1) await pressBack();
  for (const button of buttons.slice(1)) await tap(button);
  expect(pages.front()).toBe('BgMeasurementDetail');
  screen.getByText('After the cake');
});

test('the medication’s page shows what was answered over the chat on the same reading', async () => {
  const pages = openPages({ online: false });
  act(() => take(pages.app, reading('BP', 1)));
  await act(async () => pages.dispatch(viewMeasurement(reading('BP', 1))));
  await tap('Medication');
  await act(async () => navigate('Chat'));
  const same = { id: 'BP 1', vitalGroup: { name: 'BP' } } as const;
  await act(async () => pages.dispatch(viewShareMeasurement(same, 'BpMeasurementDetail')));
  for (const answer of ['Medication', 'Yes, I did']) await tap(answer);
  for (let pressed = 0; pressed < 2; pressed += 1) await pressBack();
  expect(pages.front()).toBe('BpMedication');
  expect(screen.getByRole('button', { selected: true })).toHaveTextContent('Yes, I did');
});

test('the time period’s page shows what was answered over the chat on the same reading', async () => {
  const pages = openPages({ online: false });
  act(() => take(pages.app, reading('BG', 1)));
  await act(async () => pages.dispatch(viewMeasurement(reading('BG', 1))));
  for (const answer of ['Time Period', 'Lunch', 'Before', 'Done', 'Time Period']) await tap(answer);
  await act(async () => navigate('Chat'));
  await act(async () => pages.dispatch(viewShareMeasurement({ id: 'BG 1', vitalGroup: { name: 'BG' } })));
  for (const answer of ['Time Period', 'Dinner', 'After', 'Done']) await tap(answer);
  for (let pressed = 0; pressed < 2; pressed += 1) await pressBack();
  expect(pages.front()).toBe('TimePeriod');
  screen.getByRole('radio', { name: 'After', checked: true });
  await tap('Done');
  expect(pages.front()).toBe('BgMeasurementDetail');
});

test.each<[string, Thunk<void>, string[], number]>([
  [
    'one of them gets another period',
    viewShareMeasurement({ id: 'BG 1', vitalGroup: { name: 'BG' } }),
    ['Time Period', 'Before', 'Done'],
    2,
  ],
  ['a shared list opens', viewShareMeasurements({ vitalName: 'BG', duration: 'TWO_WEEK' }), [], 0],
])('the readings of a logbook’s box close when %s over the chat', async (_, open, answers, timesBack) => {
  const pages = openPages({ online: false });
  const meta = { periodOfTheDay: 'AFTER_LUNCH' } as const;
  for (const second of [1, 2]) {
    act(() => take(pages.app, reading('BG', second, { measuredAt: Date.now() - second, meta })));
  }
  await act(async () => navigate('BgMeasurementList'));
  await settle(1000);
  fireEvent.press(screen.getByLabelText(/: \d+, \d+$/));
  await settle();
  expect(screen.getAllByText('After Lunch')).toHaveLength(2);
  await act(async () => navigate('Chat'));
  await act(async () => pages.dispatch(open));
  await settle();
  for (const answer of answers) await tap(answer);
  for (let pressed = 0; pressed < timesBack; pressed += 1) await pressBack();
  expect(pages.front()).toBe('BgMeasurementList');
  expect(screen.queryByText('After Lunch')).toBeNull();
});

test('the sign that a reading has yet to be sent outlasts a look at one that was', async () => {
  const pages = openPages();
  const hasSign = () => Boolean((openRoutes().at(-1)?.params as { handleIndicator?: unknown })?.handleIndicator);
  act(() => take(pages.app, reading('BP', 1)));
  await pages.connect(false);
  act(() => take(pages.app, reading('BG', 1)));
  await act(async () => pages.dispatch(viewMeasurement(reading('BG', 1))));
  await act(async () => navigate('Chat'));
  const other = { id: 'BP 1', vitalGroup: { name: 'BP' } } as const;
  await act(async () => pages.dispatch(viewShareMeasurement(other, 'BpMeasurementDetail')));
  await settle();
  expect(hasSign()).toBe(false);
  for (let pressed = 0; pressed < 2; pressed += 1) await pressBack();
  expect(hasSign()).toBe(true);
});

test('a new meal is still there after a photo and a question were sent in the chat', async () => {
  const pages = openPages({ online: false });
  const photograph = (uri: string) => pages.dispatch(newPhotoSaved({ uri, width: 1, height: 1 }));
  await act(async () => navigate('TakeFoodPhoto'));
  await act(async () => photograph('meal.jpg'));
  for (const page of ['Chat', 'TakePhoto'] as const) await act(async () => navigate(page));
  await act(async () => photograph('chat.jpg'));
  await tap('Submit');
  expect(pages.front()).toBe('Chat');
  await act(async () => pages.dispatch(viewFoodEntry({ id: 'meal-1' })));
  await tap('New chat with us');
  await pressBack();
  expect(pages.front()).toBe('FoodPhotoPreview');
  expect(pages.app.store.getState().foodEntryForm.images).toMatchObject([{ link: 'meal.jpg' }]);
});

test.each([
  ['BG', '110'],
  ['HS', '176.3'],
  ['PO', '97'],
  ['TM', '97.9'],
] as const)('a %s reading opens with its value and its note', async (group, value) => {
  const pages = openPages({ online: false });
  act(() => take(pages.app, reading(group, 1, { meta: { note: 'before the walk' } })));
  await act(async () => pages.dispatch(viewMeasurement(reading(group, 1))));
  await settle();
  screen.getByText(new RegExp(value));
  screen.getByText('before the walk');
});

test('the news of an export waits for the way back from the chat, which its button would close', async () => {
  const { dispatch, front } = openPages();
  for (const page of ['ExportData', 'Chat'] as const) await act(async () => navigate(page));
  await act(async () => dispatch({ type: 'MEASUREMENTS::RESOLVE_SHARE_MEASUREMENT' }));
  expect(screen.queryByText('Back to Health page')).toBeNull();
  await pressBack();
  await tap('Back to Health page');
  expect(front()).toBe('Home');
});

test('a busy phone, which hears several taps at once, exports all that was ticked, of the period chosen last', async () => {
  const pages = openPages({ stored: { measurements: { supportedVitalGroups: [VITAL_GROUP_BG, VITAL_GROUP_BP] } } });
  history(pages, 2);
  await act(async () => navigate('ExportData'));
  await tapTogether('Blood Sugar', 'Blood Pressure');
  expect(screen.getAllByRole('checkbox', { checked: true })).toHaveLength(2);
  await tap('Next');
  await tap('1 month');
  await tapTogether('6 months', 'Export');
  await settle(1000);
  const start = dayjs().subtract(6, 'month').format('MM/DD/YYYY');
  expect(shared).toMatchObject([{ title: expect.stringContaining(start) }]);
});

test.each(['1 month', 'Other'])('a busy phone exports no other time when “%s” was tapped right before', async (row) => {
  shared.length = 0;
  const pages = openPages({ stored: { measurements: { supportedVitalGroups: [VITAL_GROUP_BP] } } });
  history(pages, 2);
  await act(async () => navigate('ExportData'));
  for (const label of ['Blood Pressure', 'Next', '1 month']) await tap(label);
  await tapTogether(row, 'Export');
  await settle(1000);
  expect([shared, pages.app.store.getState().measurements.errorMessage]).toEqual([[], null]);
});

test('a discharged patient reads, but edits nothing', async () => {
  const pages = await openList(2);
  act(() =>
    pages.dispatch({
      type: 'persist/REHYDRATE',
      payload: { carePlan: { programs: [{ status: 'DISCHARGED' }] } as never },
    }),
  );
  await settle();
  await tap('118/76');
  for (const row of ['Medication', 'Notes for myself', 'New chat with us']) {
    await tap(row);
    expect(pages.front()).toBe('BpMeasurementDetail');
  }
});

test('a page that closes late leaves the next reading its note', () => {
  const { app, dispatch } = phone({ online: false });
  const notes = ['first', 'second'];
  for (const [index, note] of notes.entries()) take(app, reading('BP', index, { meta: { note } }));
  const view = (second: number) => act(() => dispatch(viewMeasurement(reading('BP', second))));
  view(0);

  let isFocused = true;
  const navigation = { setParams: () => {}, isFocused: () => isFocused } as never;
  renderIn(
    app,
    <MeasurementDetailPage
      navigation={navigation}
      route={{ key: 'detail', name: 'BpMeasurementDetail', params: undefined }}
    />,
  );
  isFocused = false;
  view(1);
  screen.unmount();
  expect(app.store.getState().measureForm.noteField).toBe('second');
});
