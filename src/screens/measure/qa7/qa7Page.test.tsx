import { act, screen } from '@testing-library/react-native';
import { AccessibilityInfo, Platform } from 'react-native';
import { DeviceSdkBridge } from '#/devices/sdk/DeviceSdkBridge';
import { navigate, rootRoutes } from '#/navigation/navService';
import { paramsOf } from '#/navigation/screenProps';
import { PICTURE_FOLDER, removeFile } from '#/platform/doubles/files';
import { shownVideo } from '#/platform/doubles/video';
import { NativeUtils } from '#/platform/nativeUtils';
import type { AppState } from '#/store/store';
import { openPages, settle, startClock, tap } from '#/testing/resultsTesting';
import { tutorialVideoUrlOf } from './TutorialVideoPlayer';

beforeEach(() => startClock());
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

async function openPage(stored: NonNullable<Parameters<typeof openPages>[0]>['stored'] = {}) {
  const pages = openPages({ stored });
  await act(async () => navigate('MeasureWithQA7'));
  return pages;
}

/** The header's button. */
async function tapTutorial() {
  await settle(1000);
  await act(async () => paramsOf<'MeasureWithQA7'>(rootRoutes().at(-1) ?? {}).handleTutorialVideo?.());
  await settle();
}

test.each([
  ['SP', false, 'halvora-bg-spanish-tutorial+video.mp4'],
  ['CT', false, 'halvora-bg-cantonese-tutorial.mp4'],
  ['MN', true, 'halvora-bg-mandarin-tutorial-video-480p.mov'],
  ['VN', false, 'halvora-bg-english-tutorial+video.mp4'],
])('language %s, on loan %s', (code, isLoanerPhone, file) => {
  const state = { userProfile: { language: { code } }, rememberMe: { isLoanerPhone } } as AppState;
  expect(tutorialVideoUrlOf(state).split('/').at(-1)).toBe(file);
});

test.each([
  [true, 200, 'app-file:'],
  [true, 500, 'http:'],
  [false, 200, 'http:'],
])('on loan %s, download answered with %d: the second view plays from %s', async (isLoanerPhone, status, place) => {
  removeFile(PICTURE_FOLDER);
  await openPage({ rememberMe: { isLoanerPhone } });
  jest.spyOn(globalThis, 'fetch').mockImplementation(async () => new Response('some bytes', { status }));
  await tapTutorial();
  expect(shownVideo()?.address).toMatch(/^http:/);
  act(() => shownVideo()?.onEnd?.());
  expect(shownVideo()).toBeNull();
  await tapTutorial();
  expect(shownVideo()?.address.startsWith(place)).toBe(true);
});

test('a screen reader is told what to do with the meter', async () => {
  const announce = jest.spyOn(AccessibilityInfo, 'announceForAccessibilityWithOptions').mockReset();
  await openPage();
  await settle(1000);
  expect(announce.mock.calls.map(([words]) => words)).toEqual(['Insert Blood Glucose Meter. Ensure that']);
});

test("on Android the SDK's player shows the video", async () => {
  jest.replaceProperty(Platform, 'OS', 'android');
  const player = jest.spyOn(DeviceSdkBridge.QA7Module, 'showVideoPlayer').mockImplementation(() => {});
  await openPage();
  await tapTutorial();
  expect([player.mock.calls, shownVideo()]).toEqual([[[expect.stringContaining('english')]], null]);
});

test('during a video visit the page only leads back, and the sound goes to the loudspeaker', async () => {
  const speaker = jest.spyOn(NativeUtils, 'switchToSpeaker').mockResolvedValue(null);
  const pages = openPages();
  act(() => {
    pages.dispatch({
      type: 'VIDEO_MEETING::ON_MEETING_STATUS_CHANGED',
      event: { meetingStatus: 'MEETING_STATUS_INMEETING' },
    });
  });
  await act(async () => navigate('MeasureWithQA7'));
  screen.getByText('Can not make blood glucose measurements during the video meeting or phone call');
  await tap('OK');
  expect([pages.front(), speaker.mock.calls.length]).toEqual(['Home', 1]);
});
