import { act, fireEvent, screen } from '@testing-library/react-native';
import * as analytics from '#/analytics/client';
import { failStorage, resetStorage, storedKeys } from '#/platform/doubles/storage';
import { renderWithStore } from '#/testing/componentsTesting';
import type { VitalGroup, VitalGroupName } from '#/vitals/measurementRecord';
import { TabBarMenu, type TabBarMenuProps } from './TabBarMenu';

const groupsOf = (...names: VitalGroupName[]): VitalGroup[] =>
  names.map((name) => ({ name, description: name, vitals: [] }));

async function openMenu(props: Partial<TabBarMenuProps> = {}) {
  const calls: string[] = [];
  renderWithStore(
    <TabBarMenu
      supportedVitalGroups={groupsOf('BG', 'BP')}
      consentFormSigned
      isSelfMode={false}
      showFoodDiaryIntroduction={false}
      readableVersion="1.31.0.310"
      onMeasure={({ name }) => calls.push(`measure ${name}`)}
      onOpen={(route) => calls.push(`open ${route}`)}
      onClose={() => calls.push('close')}
      {...props}
    />,
  );
  await act(async () => {});
  return calls;
}

const press = (id: string) => act(async () => fireEvent.press(screen.getByTestId(`ID_PLUS_${id}`)));

beforeEach(() => {
  resetStorage();
  jest.useFakeTimers();
});

afterEach(() => jest.useRealTimers());

test('a reading can be started with a signed consent or after the clinic has left, never otherwise', async () => {
  for (const [consentFormSigned, isSelfMode, started] of [
    [true, false, ['measure BP']],
    [false, true, ['measure BP']],
    [false, false, []],
  ] as const) {
    const calls = await openMenu({ consentFormSigned, isSelfMode });
    await press('BP');
    expect(calls).toEqual(started);
    screen.unmount();
  }
});

test('presses in quick succession start one reading, however long they go on', async () => {
  const calls = await openMenu();
  for (let i = 0; i < 4; i += 1) {
    await press('BG');
    jest.advanceTimersByTime(700);
  }
  expect(calls).toEqual(['measure BG']);
  jest.advanceTimersByTime(700);
  await press('BP');
  expect(calls).toEqual(['measure BG', 'measure BP']);
});

test('a shortcut closes the menu before it opens its page, once; the timer belongs to blood sugar', async () => {
  const calls = await openMenu();
  await act(async () => {
    for (let taps = 0; taps < 2; taps += 1) fireEvent.press(screen.getByTestId('ID_PLUS_TIMER'));
  });
  expect(calls).toEqual(['close', 'open Timer']);
  screen.unmount();

  await openMenu({ supportedVitalGroups: groupsOf('BP') });
  expect(screen.queryByTestId('ID_PLUS_TIMER')).toBeNull();
});

test('the hint shows on its release until it was tapped once', async () => {
  await openMenu({ readableVersion: '1.30.0.240' });
  await act(async () => fireEvent.press(screen.getByTestId('hint')));
  expect(screen.queryByTestId('hint')).toBeNull();
  expect(storedKeys()).toEqual(['symptom_tracker_tab_tooltip_shown']);
  screen.unmount();

  await openMenu({ readableVersion: '1.30.0.240' });
  expect(screen.queryByTestId('hint')).toBeNull();
});

test('a hint never locks the patient out: it goes even when the phone cannot remember it', async () => {
  const log = jest.spyOn(console, 'log').mockImplementation(() => {});
  await openMenu({ readableVersion: '1.30.0.240' });
  failStorage(new Error('full'));
  await act(async () => fireEvent.press(screen.getByTestId('hint')));
  expect(screen.queryByTestId('hint')).toBeNull();
  expect(log).toHaveBeenCalledWith('Error saving tooltipShown status:', new Error('full'));
});

test.each([
  ['BG', ['CLICK_BLOOD_SUGAR_ON_PLUS_PAGE']],
  ['BP', ['CLICK_BLOOD_PRESSURE_ON_PLUS_PAGE']],
  ['HS', ['CLICK_WEIGHT_ON_PLUS_PAGE']],
  ['PO', ['CLICK_SPO2_ON_PLUS_PAGE']],
  ['TM', ['CLICK_TM_ON_PLUS_PAGE']],
  ['AM', []],
] as const)('a double tap on %s reports %j', async (name, reported) => {
  await openMenu({ supportedVitalGroups: groupsOf(name) });
  const track = jest.spyOn(analytics, 'track').mockClear();
  await press(name);
  await press(name);
  expect(track.mock.calls.flat()).toEqual(reported);
});
