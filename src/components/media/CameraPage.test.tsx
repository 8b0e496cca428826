import { act, fireEvent, screen } from '@testing-library/react-native';
import { Platform } from 'react-native';
import { analyticsRecord, resetAnalyticsRecord } from '#/platform/doubles/analyticsModule';
import { layPhoneOnItsSide } from '#/platform/doubles/camera';
import { listFiles } from '#/platform/doubles/files';
import { openedAddresses, resetAddresses } from '#/platform/doubles/openAddress';
import { resetPermissions, setPermission } from '#/platform/doubles/permissions';
import { failNextReshape, putInAlbum } from '#/platform/doubles/pictures';
import { CAMERA_FOLDER } from '#/platform/filePaths';
import { renderWithStore } from '#/testing/componentsTesting';
import { CameraPage } from './CameraPage';
import { type CameraSubject, frameOf } from './cameraSubjects';

const navigation = { goBack: jest.fn(), isFocused: jest.fn() };
const onPhoto = jest.fn();

const SHUTTER = /take a photo/i;
const ALBUM = /photo from album/i;

const wait = (milliseconds = 0) => act(() => jest.advanceTimersByTimeAsync(milliseconds));
const tap = (name: string | RegExp) => fireEvent.press(screen.getByRole('button', { name }));
const press = (name: string | RegExp) => {
  tap(name);
  return wait();
};
const open = (subject: CameraSubject) => {
  renderWithStore(<CameraPage subject={subject} onPhoto={onPhoto} navigation={navigation} />);
  return wait(50);
};

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  navigation.isFocused.mockReturnValue(true);
  resetAnalyticsRecord();
  resetAddresses();
  resetPermissions();
  setPermission('camera', 'granted');
  setPermission('photos', 'granted');
});
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

test.each([
  ['meal', SHUTTER, undefined, 600, 600],
  ['avatar', SHUTTER, 'Avatar', 600, 600],
  ['insuranceCard', SHUTTER, 'InsuranceCard', 1000, 1600],
  ['meal', ALBUM, undefined, 600, 300],
  ['insuranceCard', ALBUM, 'InsuranceCard', 480, 960],
] as const)(
  'a picture of a %s by %s is sized and kept, and leaves nothing behind',
  async (subject, way, type, width, height) => {
    if (way === ALBUM) putInAlbum({ width: 4000, height: 2000 });
    await open(subject);
    await press(way);
    const [[photo]] = onPhoto.mock.calls;
    expect(photo).toMatchObject({ width, height });
    expect(await listFiles(CAMERA_FOLDER)).toContainEqual({ path: photo.uri, size: 4 });
    expect(await listFiles('file:///caches')).toEqual([]);
    expect(analyticsRecord.events.map(({ properties }) => properties.type)).toEqual([type]);
  },
);

test('a card is whole and upright in the picture of a phone that lies on its side', async () => {
  layPhoneOnItsSide(true);
  await open('insuranceCard');
  await press(SHUTTER);
  layPhoneOnItsSide(false);
  expect(onPhoto).toHaveBeenCalledWith(expect.objectContaining({ width: 750, height: 1200 }));
});

test('taps in a quick row take one picture, which is kept whole where it can’t be resized', async () => {
  await open('meal');
  failNextReshape();
  for (const pause of [400, 800, 0]) {
    tap(SHUTTER);
    await wait(pause);
  }
  expect(onPhoto.mock.calls).toEqual([[{ uri: expect.stringContaining(CAMERA_FOLDER), width: 3000, height: 4000 }]]);
});

test('a picture that the album gives late takes the place of no other', async () => {
  putInAlbum({ width: 4000, height: 2000 });
  await open('meal');
  tap(ALBUM);
  navigation.isFocused.mockReturnValue(false);
  await wait();
  expect(onPhoto).not.toHaveBeenCalled();
});

test('flash and camera step round', async () => {
  await open('avatar');
  await press('Switch camera');
  for (const flash of ['on', 'off', 'auto']) {
    await press(/^Flash/);
    expect(screen.getByTestId(`front camera, flash ${flash}`)).toBeTruthy();
  }
});

test('a refusal at the shutter leads back and to the settings, unless the page has gone or is covered by then', async () => {
  setPermission('camera', 'blocked');
  await open('meal');
  await press(SHUTTER);
  await wait(1000);
  tap(SHUTTER);
  navigation.isFocused.mockReturnValue(false);
  await wait();
  expect(navigation.goBack).toHaveBeenCalledTimes(1);
  expect(openedAddresses).toEqual(['settings']);
  expect(onPhoto).not.toHaveBeenCalled();
});

test.each([
  ['ios', 'denied', null],
  ['ios', 'blocked', /turn on the “Photos”/],
  ['android', 'denied', /grant the Files permission/],
] as const)('on %s an album that is %s is explained by %s', async (system, answer, explanation) => {
  jest.replaceProperty(Platform, 'OS', system);
  setPermission('photos', answer);
  await open('meal');
  await press(ALBUM);
  if (explanation) {
    expect(screen.getByText(explanation)).toBeTruthy();
    await press('Got it');
  }
  expect(screen.queryByText('Please allow using “Photos”')).toBeNull();
  expect(openedAddresses).toEqual(explanation ? ['settings'] : []);
  expect(onPhoto).not.toHaveBeenCalled();
});

test.each([
  ['meal', 800, 400, { width: 200, height: 200 }],
  ['avatar', 800, 400, { width: 260, height: 260 }],
  ['insuranceCard', 400, 900, { width: 320, height: 512 }],
  ['insuranceCard', 400, 560, { width: 200, height: 320 }],
] as const)('the frame of a %s in a window of %d by %d', (subject, width, height, frame) => {
  expect(frameOf(subject, { width, height })).toEqual(frame);
});
