import { act, screen } from '@testing-library/react-native';
import type { MonitoredVital } from '#/api/records/programRecords';
import * as browserWindow from '#/platform/browserWindow';
import type { AppState } from '#/store/store';
import { openPages, settle, startClock } from '#/testing/resultsTesting';
import { HealthPage } from './HealthPage';

beforeEach(() => startClock(new Date(2025, 5, 4, 12).getTime()));
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

test.each<[string, MonitoredVital['type'][], Partial<AppState['functionality']>, string[]]>([
  ['in their own order', ['TM', 'HS', 'BP'], {}, ['BP', 'HS', 'TM', 'FOOD_LOG', 'SYMPTOM_LOG']],
  ['without symptoms in a customised layout', ['PO'], { customized: true, foodLog: true }, ['PO', 'FOOD_LOG']],
  ['not at all where nothing is measured or logged', [], { customized: true, foodLog: false }, []],
])('the cards stand %s', async (_case, types, functionality, cards) => {
  const { dispatch } = openPages({ Home: HealthPage, online: false });
  act(() => {
    dispatch({ type: 'FUNCTIONALITY::GET_CUSTOMIZATION_SUCCESS', res: { code: 200, data: functionality } });
    dispatch({
      type: 'CARE_PLAN::RESOLVE_LOAD_PROGRAMS',
      programs: [{ id: '1', tasks: [], organization: {} }],
      addsOn: { vitals: types.map((type) => ({ type, repeat: 'DAILY', target: 1 })) },
    });
  });
  await settle();
  const shown = screen.queryAllByTestId(/^ID_HEALTH_\w+_SUMMARY$/).map(({ props }) => props.testID);
  expect(shown).toEqual(cards.map((card) => `ID_HEALTH_${card}_SUMMARY`));
});

test('the readings are asked for once the page has been drawn', async () => {
  let draw = () => {};
  const drawn = new Promise<void>((resolve) => {
    draw = resolve;
  });
  jest.spyOn(browserWindow, 'whenDrawn').mockReturnValue(drawn);
  const { dispatch } = openPages({ Home: HealthPage });
  const sent = jest.spyOn(globalThis, 'fetch');
  act(() => {
    const addsOn = { vitals: [{ type: 'BP' as const, repeat: 'DAILY' as const, target: 1 }] };
    dispatch({
      type: 'CARE_PLAN::RESOLVE_LOAD_PROGRAMS',
      programs: [{ id: '1', tasks: [], organization: {} }],
      addsOn,
    });
  });
  await settle();
  expect(sent).not.toHaveBeenCalled();
  draw();
  await settle();
  expect(sent).toHaveBeenCalled();
});
