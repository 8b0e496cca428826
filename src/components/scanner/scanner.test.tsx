import { act, fireEvent, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { Platform } from 'react-native';
import { analyticsRecord, resetAnalyticsRecord } from '#/platform/doubles/analyticsModule';
import { openCameras, setCameraProblem, showCode } from '#/platform/doubles/camera';
import { resetPermissions, setPermission } from '#/platform/doubles/permissions';
import { renderWithStore } from '#/testing/componentsTesting';
import { BPScanBarcode } from './BPScanBarcode';
import { ScanBarcode } from './ScanBarcode';

const navigation = { goBack: jest.fn() };
const switchVideo = jest.fn();
const onBarCodeRead = jest.fn();
const addSelectedDevice = jest.fn();

const see = (code: string) => act(() => showCode(code));
const wait = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds));
const events = () => analyticsRecord.events.map(({ name }) => name);

const openPlain = (props: Partial<ComponentProps<typeof ScanBarcode>> = {}) =>
  renderWithStore(
    <ScanBarcode
      navigation={navigation}
      route={{ params: { title: 'Orlix BP' } }}
      onBarCodeRead={onBarCodeRead}
      switchVideo={switchVideo}
      {...props}
    />,
  );

const openDevice = (props: Partial<ComponentProps<typeof BPScanBarcode>> = {}) =>
  renderWithStore(
    <BPScanBarcode
      navigation={navigation}
      subtitle="Having trouble scanning?"
      deviceModel="RD6"
      addSelectedDevice={addSelectedDevice}
      switchVideo={switchVideo}
      {...props}
    />,
  );

const enterByHand = () => fireEvent.press(screen.getByText('Having trouble scanning?'));
const field = () => screen.getByPlaceholderText('Tap to enter Device ID');

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  resetAnalyticsRecord();
  resetPermissions();
});
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

describe('the plain scanner', () => {
  test('hands on a code held for 5 s three times, and nothing after it has gone', async () => {
    openPlain();
    for (let time = 0; time < 5000; time += 100) {
      see('a code');
      await wait(100);
    }
    expect(onBarCodeRead.mock.calls).toEqual(Array(3).fill([{ data: 'a code' }, 'Orlix BP']));
    await wait(5000);
    expect(onBarCodeRead).toHaveBeenCalledTimes(3);
  });

  test('hands on nothing while it is disabled, and opens no camera while it loads', () => {
    openPlain({ scanDisabled: true });
    see('a code');
    expect(onBarCodeRead).not.toHaveBeenCalled();
    screen.unmount();
    openPlain({ loading: true });
    expect(openCameras()).toBe(0);
    expect(screen.getByText('Please wait')).toBeTruthy();
  });

  test.each([
    { os: 'ios', isMyVideoMutedByScanQR: true, delay: 50, calls: 1 },
    { os: 'android', isMyVideoMutedByScanQR: true, delay: 300, calls: 1 },
    { os: 'ios', isMyVideoMutedByScanQR: false, delay: 50, calls: 0 },
  ] as const)(
    'closing gives the camera back to the visit: %j',
    async ({ os, isMyVideoMutedByScanQR, delay, calls }) => {
      jest.replaceProperty(Platform, 'OS', os);
      setPermission('camera', 'granted');
      openPlain({ isMyVideoMutedByScanQR });
      await wait(0);
      expect(openCameras()).toBe(1);
      screen.unmount();
      expect(openCameras()).toBe(0);
      await wait(delay - 1);
      expect(switchVideo).not.toHaveBeenCalled();
      await wait(5000);
      expect(switchVideo).toHaveBeenCalledTimes(calls);
    },
  );
});

test('without the camera permission an Android phone goes back, and no camera opens', async () => {
  jest.replaceProperty(Platform, 'OS', 'android');
  setPermission('camera', 'blocked');
  openDevice();
  await wait(0);
  expect(navigation.goBack).toHaveBeenCalledTimes(1);
  expect(openCameras()).toBe(0);
});

describe('the device scanner', () => {
  test('adds the device of a good code once, in upper case', () => {
    openDevice();
    see('mac:a1b2c3d4e5f6');
    see('mac:a1b2c3d4e5f6');
    expect(addSelectedDevice.mock.calls).toEqual([['A1B2C3D4E5F6']]);
    expect(analyticsRecord.events).toMatchObject([
      { name: 'EVENT_SCAN_QR_SUCCESS', properties: { PROPERTIES_QR_CONTENT: 'mac:a1b2c3d4e5f6' } },
    ]);
  });

  test('goes on reading under the pop-up of a bad code', async () => {
    openDevice();
    see('https://example.com');
    expect(screen.getByText('The device ID you scanned is invalid')).toBeTruthy();
    await wait(2000);
    see('MAC:A1B2C3D4E5F6');
    expect(addSelectedDevice).toHaveBeenCalledWith('A1B2C3D4E5F6');
    fireEvent.press(screen.getByText('Try again'));
    expect(screen.queryByText('Try again')).toBeNull();
    expect(events()).toEqual(['EVENT_SCAN_QR_FAILED', 'EVENT_SCAN_QR_SUCCESS', 'CLICK_TRY_AGAIN_ON_INVALID_QR_POPUP']);
  });

  test('gives another tip after 3 s', async () => {
    openDevice();
    expect(screen.getByText('Scan QR code by framing it in the square below')).toBeTruthy();
    await wait(3000);
    expect(screen.getByText('Make sure there’re plenty of light and the QR code is in focus')).toBeTruthy();
  });

  test('adds the ID that was corrected right before', () => {
    openDevice();
    enterByHand();
    fireEvent.changeText(field(), '001A2B3C4D5E');
    act(() => {
      fireEvent.changeText(field(), '001A2B3C4D5F');
      fireEvent.press(screen.getByText('Add Device'));
    });
    expect(addSelectedDevice.mock.calls).toEqual([['001A2B3C4D5F']]);
  });

  test('typing by hand releases the camera and adds a whole ID only', () => {
    openDevice();
    enterByHand();
    expect(openCameras()).toBe(0);

    fireEvent.changeText(field(), '00-1a-2b-3c-4d-5');
    expect(screen.queryByText('Add Device')).toBeNull();
    fireEvent(field(), 'submitEditing');
    fireEvent.press(screen.getByText('Try again'));
    expect(screen.queryByText('Try again')).toBeNull();

    fireEvent.changeText(field(), '00-1a-2b-3c-4d-5e-6f');
    expect(field().props.value).toBe('001a2b3c4d5e');
    fireEvent(field(), 'submitEditing');
    expect(screen.queryByText('Try again')).toBeNull();
    fireEvent.press(screen.getByText('Add Device'));
    fireEvent.press(screen.getByText('Add Device'));
    expect(addSelectedDevice.mock.calls).toEqual([['001A2B3C4D5E']]);
    expect(events()).toEqual([
      'CLICK_SCANNING_ISSUE_ON_SCAN_QR_PAGE',
      'CLICK_TRY_AGAIN_ON_INVALID_ENTER_POPUP',
      'CLICK_ADD_DEVICE_ON_ENTER_ID_PAGE',
      'CLICK_ADD_DEVICE_ON_ENTER_ID_PAGE',
    ]);
  });

  test('gives the camera back once when the screen closes right after manual entry has opened', async () => {
    openDevice({ isMyVideoMutedByScanQR: true });
    enterByHand();
    screen.unmount();
    await wait(5000);
    expect(switchVideo).toHaveBeenCalledTimes(1);
  });
});

test.each([
  ['plain', openPlain],
  ['device', openDevice],
])('the %s scanner says that the camera is refused, until it is allowed', (_, open) => {
  open();
  act(() => setCameraProblem('refused'));
  expect(screen.getByText(/isn’t allowed to use the camera/)).toBeTruthy();
  expect(screen.getByRole('button', { name: 'Go to Settings' })).toBeTruthy();
  act(() => setCameraProblem(null));
  expect(screen.queryByText(/isn’t allowed/)).toBeNull();
});
