import { act, fireEvent, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { selectPeriodOfTheDay } from '#/measurement/form/measureFormSlice';
import { reading, take } from '#/testing/measurementsTesting';
import { openPages, pressBack, settle, startClock, tap } from '#/testing/resultsTesting';

beforeEach(() => startClock(new Date('2026-03-12T15:00:00').getTime()));
afterEach(() => jest.useRealTimers());

const REFUSED = 'Result Out of Range';
const FIELDS = ['SYS', 'DIA', 'PULSE'];

const field = (name: string) => screen.getByTestId(`ID_BP_ENTER_${name}`);

function type(...values: string[]) {
  for (const [index, value] of values.entries()) fireEvent.changeText(field(FIELDS[index]), value);
}

test.each([
  [['30', '300', ''], 'stored'],
  [['300', '30', '0'], 'stored'],
  [['80', '120', '30'], 'stored'],
  [['0120', '8a0', '72'], 'stored'],
  [['29', '80', '70'], 'refused'],
  [['120', '301', '70'], 'refused'],
  [['120', '80', '29'], 'refused'],
  [['120', '80', '301'], 'refused'],
  [['120', '', '70'], 'incomplete'],
])('%j is %s', async (values, outcome) => {
  const { enterByHand, front, stored } = openPages();
  await enterByHand();
  type(...values);
  await tap('Submit');
  expect(Boolean(screen.queryByText(REFUSED))).toBe(outcome === 'refused');
  expect(front()).toBe(outcome === 'stored' ? 'Home' : 'MeasurementManualBp');
  const number = (text: string) => Number(text.replace(/\D/g, ''));
  expect(
    stored.map(({ systolic_blood_pressure, diastolic_blood_pressure }) => [
      systolic_blood_pressure?.value,
      diastolic_blood_pressure?.value,
    ]),
  ).toEqual(outcome === 'stored' ? [[number(values[0]), number(values[1])]] : []);
});

test('a value is checked as soon as its field is left, and the pop-up goes before the page', async () => {
  const { enterByHand, stored } = openPages();
  await enterByHand();
  type('500', '80');
  fireEvent(field('DIA'), 'blur');
  screen.getByText(REFUSED);
  await tap('OK');
  expect(screen.queryByText(REFUSED)).toBeNull();
  type('150', '95');
  fireEvent(field('DIA'), 'blur');
  screen.getByText('Hypertension Stage 2');
  expect(stored).toEqual([]);
});

test.each([
  ['HS', { HS: '184.6' }, { body_weight: 83.7 }],
  ['TM', { TM: '101.4' }, { body_temperature: 38.6 }],
  ['BG', { BG: '250' }, { blood_glucose: 13.9 }],
  ['PO', { PO: '91', PULSE: '104' }, { blood_oxygen: 91, heart_rate: 104 }],
  ['BP', { SYS: '184', DIA: '112' }, { systolic_blood_pressure: 184, diastolic_blood_pressure: 112 }],
] as const)(
  '%s: what a busy phone tells together with the tap on "Submit" counts whole',
  async (group, texts, sent) => {
    const { app, dispatch, enterByHand, stored } = openPages();
    act(() => take(app, reading('HS', 1, { vitals: { weight: 90 } })));
    await enterByHand(group);
    if (group === 'BG') act(() => dispatch(selectPeriodOfTheDay('OVERNIGHT')));
    const typeUpTo = (end?: number) => {
      for (const [name, text] of Object.entries(texts)) {
        fireEvent.changeText(screen.getByTestId(`ID_${group}_ENTER_${name}`), text.slice(0, end));
      }
    };
    typeUpTo(-1);
    act(() => {
      typeUpTo();
      fireEvent.press(screen.getByTestId(`ID_${group}_SUBMIT`));
    });
    await settle();
    const values = Object.entries(sent).map(([name, value]) => [name, { value: expect.closeTo(value, 1) }]);
    expect(stored.at(-1)).toMatchObject({ type: group, ...Object.fromEntries(values) });
  },
);

test('leaving without "Submit" keeps nothing, also after the next start', async () => {
  const { enterByHand, dispatch, front, stored } = openPages();
  await enterByHand();
  type('150', '95');
  fireEvent(field('DIA'), 'blur');
  await pressBack();
  expect(front()).toBe('Home');
  dispatch({ type: 'APP::READY' });
  await enterByHand();
  expect(field('SYS').props.value).toBe('');
  expect(screen.queryByText('Hypertension Stage 2')).toBeNull();
  expect(stored).toEqual([]);
});

test('two taps on "Submit" store one reading, at the time that was chosen', async () => {
  const { enterByHand, stored } = openPages();
  await enterByHand();
  type('121', '79');
  await tap('03/12/2026');
  fireEvent.press(screen.getByText('Mar 10, 2026'));
  fireEvent.press(screen.getByText('Before noon'));
  await tap('Done');
  const submit = screen.getByTestId('ID_BP_SUBMIT');
  fireEvent.press(submit);
  fireEvent.press(submit);
  await settle();
  expect(stored).toEqual([expect.objectContaining({ date: new Date('2026-03-10T03:00:00').getTime() })]);
});

test('a double tap on "Cancel" leaves the note alone, not what was typed before', async () => {
  const { enterByHand } = openPages();
  await enterByHand();
  type('150');
  await tap('Notes');
  const cancel = screen.getByText('Cancel');
  act(() => {
    fireEvent.press(cancel);
    fireEvent.press(cancel);
  });
  await settle();
  expect(field('SYS').props.value).toBe('150');
});

test('an empty page that was left open over night takes the day of the return, and no medication of the day before', async () => {
  const { app, dispatch, enterByHand, stored } = openPages();
  const earlier = { measuredAt: Date.now() - 3_600_000, hadMedicine: true };
  act(() => {
    take(app, reading('HS', 1, earlier));
    take(app, reading('BP', 2, earlier));
  });
  const nextMorning = async () => {
    await settle(16 * 3_600_000);
    act(() => void dispatch({ type: 'APP_STATE::APP_CAME_TO_FOREGROUND' }));
  };
  await enterByHand();
  await nextMorning();
  type('121', '79');
  await tap('Submit');
  expect(stored.at(-1)).toMatchObject({ type: 'BP', date: expect.closeTo(Date.now(), -5), hadMedicine: false });

  await enterByHand('HS');
  fireEvent(screen.getByTestId('ID_HS_ENTER_HS'), 'blur');
  await nextMorning();
  await tap('Submit');
  expect(stored.at(-1)).toMatchObject({ type: 'HS', date: expect.closeTo(Date.now(), -5) });

  const evening = Date.now();
  await enterByHand();
  type('131');
  await nextMorning();
  type('131', '84');
  await tap('Submit');
  expect(stored.at(-1)).toMatchObject({ type: 'BP', date: expect.closeTo(evening, -5) });
});

test('an Android phone adds no padding of its own to a field, which would cut the figures', async () => {
  const { enterByHand } = openPages();
  await enterByHand();
  expect(StyleSheet.flatten(field('SYS').props.style)).toMatchObject({ height: 56, fontSize: 34, padding: 0 });
});
