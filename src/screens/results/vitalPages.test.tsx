import { act, fireEvent, screen } from '@testing-library/react-native';
import { translator } from '#/i18n/translator';
import { measureWithManual, selectManualTime, selectVitalGroup } from '#/measurement/form/measureFormSlice';
import { setPreferredUnit } from '#/measurement/unitSelectionSlice';
import { navigate } from '#/navigation/navService';
import { nextTurns } from '#/testing/measureFormTesting';
import { reading, take } from '#/testing/measurementsTesting';
import { openPages, pressBack, settle, startClock, tap, tapTogether } from '#/testing/resultsTesting';
import { VITAL_GROUP_HS, VITAL_GROUP_PO, VITAL_GROUP_TM } from '#/vitals/vitalGroups';

const GROUPS = { HS: VITAL_GROUP_HS, PO: VITAL_GROUP_PO, TM: VITAL_GROUP_TM };
type Pages = ReturnType<typeof openPages>;

async function enter({ dispatch }: Pages, group: keyof typeof GROUPS) {
  act(() => dispatch(selectVitalGroup(GROUPS[group])));
  await act(async () => dispatch(measureWithManual(group)));
  await settle();
}

const field = (name: string) => screen.getByTestId(`ID_${name}`);
const shows = (text: string | RegExp) => screen.queryAllByText(text).length > 0;

beforeAll(() => translator.start());
beforeEach(() => startClock());
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

test.each([
  ['HS', 'kg', { HS: '10' }, null],
  ['HS', 'kg', { HS: '45,25' }, 45.2],
  ['HS', 'kg', { HS: '٤٥٫٢٥' }, 45.2],
  ['HS', 'kg', { HS: '453.5' }, null],
  ['HS', 'lbs', { HS: '22.1' }, 10.02],
  ['HS', 'lbs', { HS: '999.8' }, null],
  ['TM', 'F', { TM: '76.9' }, null],
  ['TM', 'F', { TM: '122' }, 50],
  ['TM', 'C', { TM: '37,5' }, 37.5],
  ['TM', 'C', { TM: '50.1' }, null],
  ['PO', '%', { PO: '30' }, 30],
  ['PO', '%', { PO: '101' }, null],
  ['PO', '%', { PO: '97', PULSE: '29' }, null],
  ['PO', '%', { PO: '97', PI: '100.1' }, null],
] as const)('%s in %s, typed as %j, is sent as %s', async (group, unit, typed, sent) => {
  const pages = openPages();
  if (group !== 'PO') act(() => pages.dispatch(setPreferredUnit(group === 'HS' ? 'weight' : 'temperature', unit)));
  await enter(pages, group);
  for (const [name, text] of Object.entries(typed)) fireEvent.changeText(field(`${group}_ENTER_${name}`), text);
  await tap('Submit');

  const values = pages.stored.map((each) => (each.body_weight ?? each.body_temperature ?? each.blood_oxygen)?.value);
  expect(values).toEqual(sent === null ? [] : [expect.closeTo(sent, 1)]);
  expect(shows('OK')).toBe(sent === null);
});

test('the weight starts from the latest one, follows the chosen time, and leaving sends nothing', async () => {
  const pages = openPages();
  const day = (back: number) => Math.floor(Date.now() / 1000) - back * 86_400;
  act(() => {
    pages.dispatch(setPreferredUnit('weight', 'kg'));
    take(pages.app, reading('HS', day(3), { vitals: { weight: 12.5 } }));
    take(pages.app, reading('HS', day(1), { vitals: { weight: 10.2 } }));
  });
  await settle(1000);
  await enter(pages, 'HS');
  expect(field('HS_ENTER_HS').props.value).toBe('10.2');

  fireEvent.press(screen.getByLabelText('Decrease'));
  expect(shows('0.1')).toBe(true);
  act(() => pages.dispatch(selectManualTime(new Date(day(2) * 1000))));
  expect(shows('2.4')).toBe(true);
  await settle(1000);
  fireEvent.press(screen.getByLabelText('Decrease'));
  expect(shows(/between 10 and 453.5/)).toBe(true);
  await tap('OK');
  expect(field('HS_ENTER_HS').props.value).toBe('10.1');

  await pressBack();
  act(() => pages.dispatch({ type: 'APP::READY' }));
  await settle(1000);
  expect(pages.stored).toHaveLength(2);
});

test.each([
  ['11.7', '11.8'],
  ['5', '10.3'],
])(
  '"Increase" after %s has been typed over 10.2 gives %s, though a phone leaves the focus in the field',
  async (typed, weight) => {
    const pages = openPages();
    act(() => {
      pages.dispatch(setPreferredUnit('weight', 'kg'));
      take(pages.app, reading('HS', 1, { vitals: { weight: 10.2 } }));
    });
    await enter(pages, 'HS');
    fireEvent.changeText(field('HS_ENTER_HS'), typed);
    fireEvent.press(screen.getByLabelText('Increase'));
    expect(field('HS_ENTER_HS').props.value).toBe(weight);
  },
);

const handOver = ({ dispatch }: Pages, ...values: number[]) =>
  act(() =>
    dispatch({
      type: 'MEASURE_WITH_WL4::OFFLINE_MEASUREMENT_RESULT',
      vitalGroupName: 'HS',
      data: values.map((value) => ({ dataID: String(value), date: value * 1000, value, model: 'WL4' })),
    }),
  );

test('an oxygen result stays when the app is left in the moment in which it opens', async () => {
  const { dispatch, front } = openPages();
  await act(async () => navigate('MeasureWithXP7'));
  await act(async () => {
    const value = { heart_rate: 61, oxygen_saturation: 85, perfusion_index: 4 };
    dispatch({ type: 'MEASURE_WITH_XP7::MEASUREMENT_RESULT', value, unit: '%', deviceModel: 'XP7' });
    await nextTurns();
    dispatch({ type: 'APP_STATE::APP_WENT_TO_BACKGROUND' });
  });
  await settle();
  expect(front()).toBe('MeasurementResultPo');
});

test("the scale's weights are offered before the way home, and their success waits for the back end", async () => {
  const pages = openPages({ online: false });
  await act(async () => navigate('MeasureWithWL4'));
  await act(async () =>
    pages.dispatch({
      type: 'MEASURE_WITH_WL4::MEASUREMENT_RESULT',
      value: { weight: 70 },
      unit: 'kg',
      deviceModel: 'WL4',
    }),
  );
  handOver(pages, 71, 50, 45);
  await tap('Back to home page');
  await tapTogether('110.2 lbs', '99.2 lbs', 'Upload');
  expect([pages.front(), shows('Got it')]).toEqual(['MeasurementResultHs', false]);

  await pages.connect(true);
  await settle(3000);
  await settle(3000);
  await tap('Got it');
  expect(pages.front()).toBe('Home');
  expect(pages.stored.map(({ body_weight }) => Math.round(body_weight?.value ?? 0)).sort()).toEqual([70, 71]);
});

test('weights that aren’t the patient’s stay unticked while the new one is sent', async () => {
  const pages = openPages({ online: false });
  const value = { weight: 70 };
  await act(async () => navigate('MeasureWithWL4'));
  await act(async () =>
    pages.dispatch({ type: 'MEASURE_WITH_WL4::MEASUREMENT_RESULT', value, unit: 'kg', deviceModel: 'WL4' }),
  );
  handOver(pages, 71, 50);
  await tap('Back to home page');
  await tap('110.2 lbs');
  await pages.connect(true);
  for (let waits = 0; waits < 2; waits += 1) await settle(3000);
  await tap('Upload');
  await settle(3000);
  expect(pages.stored.map(({ body_weight }) => Math.round(body_weight?.value ?? 0)).sort()).toEqual([70, 71]);
});

test.each([
  [false, [72]],
  [true, [71, 72]],
])('"UPLOAD ALL" takes the skipped weights only while they show (%s)', async (showsSkipped, sent) => {
  const pages = openPages();
  handOver(pages, 71);
  act(() => pages.dispatch({ type: 'MEASUREMENTS::SKIP_OFFLINE_MEASUREMENTS', vitalGroupName: 'HS' }));
  handOver(pages, 72);
  await act(async () => navigate('OfflineMeasurementResultHs'));
  if (showsSkipped) await tap('SHOW PREVIOUSLY SKIPPED');
  expect(shows('156.5 lbs')).toBe(showsSkipped);
  await tap('UPLOAD ALL');
  await settle(1000);
  expect(pages.stored.map(({ date }) => date / 1000).sort()).toEqual(sent);
});
