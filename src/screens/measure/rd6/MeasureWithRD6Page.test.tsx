import { act, fireEvent, screen } from '@testing-library/react-native';
import { SOUNDS } from '#/assets/sounds';
import { DeviceSdkBridge } from '#/devices/sdk/DeviceSdkBridge';
import { translator } from '#/i18n/translator';
import { selectVitalGroup } from '#/measurement/form/measureFormSlice';
import { playing } from '#/platform/doubles/sound';
import { SIMULATED_ADDRESSES } from '#/platform/simulator/deviceSdk';
import type { SceneName } from '#/platform/simulator/scenes';
import { playScene } from '#/platform/simulator/stage';
import { renderIn } from '#/testing/AppFrame';
import { renderWithStore } from '#/testing/componentsTesting';
import { signedInApp } from '#/testing/signedInApp';
import { VITAL_GROUP_BP } from '#/vitals/vitalGroups';
import { BpMeasurementTutorial } from './BpMeasuringAids';
import { MeasureWithRD6Container } from './MeasureWithRD6Container';

const MONITOR = { id: 'own', model: 'RD6', vitals: VITAL_GROUP_BP.vitals, bluetoothMac: SIMULATED_ADDRESSES.RD6 };

function openPage(scene: SceneName, stored: Parameters<typeof signedInApp>[2] = {}) {
  playScene(scene);
  const userDevices = { devices: [MONITOR], defaultDeviceOf: { BP: 'own' } } as object;
  const { app } = signedInApp(true, 'maria', { userDevices, ...stored });
  app.store.dispatch(selectVitalGroup(null));
  renderIn(app, <MeasureWithRD6Container />);
  return app;
}

const pass = (seconds: number) => act(async () => jest.advanceTimersByTime(seconds * 1000));
const press = (label: string) => act(async () => fireEvent.press(screen.getByText(label)));
/** What the patient sees, also behind a pop-up. */
const shown = (...texts: string[]) => texts.filter((text) => screen.queryByText(text, { includeHiddenElements: true }));

const EXPERIENCED = { rememberMe: { skipBpMeasurementTutorial: true }, appOnboarding: { showBPIntroduction: false } };

beforeAll(() => translator.start());
beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  jest.useRealTimers();
});

test('a page that goes after its successor has come leaves that one its session', async () => {
  const app = openPage('healthy monitor', EXPERIENCED);
  const { unmount: removeFirstPage } = screen;
  await pass(0.5);
  renderIn(app, <MeasureWithRD6Container />);
  removeFirstPage();
  await pass(4);
  expect(app.store.getState().measureWithRD6).toMatchObject({ measurementInSession: true, batteryLevel: 80 });
});

test('from the first connection to a measurement, with one start however often it is tapped', async () => {
  openPage('healthy monitor', EXPERIENCED);
  await pass(1);
  expect(shown('Device connecting...', 'Device connected!')).toEqual(['Device connecting...']);
  await pass(3);
  expect(shown('Device connecting...', 'Device connected!', 'Battery: 80%')).toEqual([
    'Device connected!',
    'Battery: 80%',
  ]);
  await pass(4);
  expect(shown('Device connected!', 'Tutorial')).toEqual(['Tutorial']);

  const startMeasure = jest.spyOn(DeviceSdkBridge.RD6Module, 'startMeasure');
  await press('START MEASUREMENT');
  await press('START MEASUREMENT');
  expect(startMeasure).toHaveBeenCalledTimes(1);
  await pass(5);
  expect(shown('START MEASUREMENT', 'Tutorial', 'PULSE WAVE', 'STOP')).toEqual(['PULSE WAVE', 'STOP']);
  await press('STOP');
  await pass(1);
  expect(shown('START MEASUREMENT', 'Tutorial', 'STOP')).toEqual(['START MEASUREMENT', 'Tutorial']);
});

test('a monitor that cannot be connected: charging it, and another try', async () => {
  openPage('connection refused', EXPERIENCED);
  await pass(4);
  await press('How to charge device?');
  expect(shown('Charge your device', 'There are some issue connecting the device.')).toEqual(['Charge your device']);
  await press('Try again');
  expect(shown('Charge your device', 'Device connecting...')).toEqual(['Device connecting...']);
});

test('an error of the monitor is shown over the measurement until it is confirmed', async () => {
  openPage('cuff too loose', EXPERIENCED);
  await pass(8);
  await press('START MEASUREMENT');
  await pass(6);
  expect(shown('Cuff Pressurizing Too Slow', 'STOP')).toHaveLength(2);
  await press('OK');
  expect(shown('Cuff Pressurizing Too Slow', 'STOP', 'START MEASUREMENT')).toEqual(['START MEASUREMENT']);
});

describe('the tutorial opens by itself on first use', () => {
  const firstStep = SOUNDS['english_step_1.m4a'] as number;

  test('with a voice that can be muted and ends with it', async () => {
    const app = openPage('healthy monitor');
    await pass(8);
    expect([...playing]).toEqual([[firstStep, 0.3]]);
    const speaker = screen.getByLabelText('Sound');
    await act(async () => fireEvent.press(speaker));
    expect(playing.size).toBe(0);
    await act(async () => fireEvent.press(speaker));
    expect(playing.size).toBe(1);
    await press('Skip Tutorial');
    expect(playing.size).toBe(0);
    expect(app.store.getState().rememberMe.skipBpMeasurementTutorial).toBe(true);
  });

  test('silently during a video visit', () => {
    renderWithStore(<BpMeasurementTutorial playMusic={false} onClose={() => {}} onStartMeasurement={() => {}} />);
    expect(shown('Skip Tutorial')).toHaveLength(1);
    expect(screen.queryByLabelText('Sound')).toBeNull();
    expect(playing.size).toBe(0);
  });
});

test('the walk through the screen waits while the tips are open', async () => {
  openPage('healthy monitor', { rememberMe: { skipBpMeasurementTutorial: true } });
  await pass(8);
  await press('Sure');
  await pass(3);
  expect(shown('Swipe left and follow instructions.')).toHaveLength(1);
  await press('Tips');
  await pass(10);
  await press('Skip Tips');
  expect(shown('Swipe left and follow instructions.')).toHaveLength(1);
  await pass(3);
  expect(shown('Tap to see tips if needed', 'Tap to see video if needed')).toHaveLength(2);
  await pass(20);
  expect(shown('When ready, tap here to start a measurement.')).toHaveLength(1);
});
