/*
 * Checks when a clinic's logo reaches the splash screen, with a native module that merely records
 * the paths it is given.
 */
import { Platform } from 'react-native';
import { listCacheFiles } from '#/platform/doubles/files';
import * as splashScreen from '#/platform/splashScreen';
import { LogoDownload } from './clinicLogo';

let mockPaths: string[];
// Jest lifts this call above the imports and lets the factory use outer variables whose names
// begin with "mock". The array is looked up at each call, so the fresh one from beforeEach is
// used.
jest.mock('#/platform/nativeModule', () => ({
  requireOptionalNativeModule: (name: string) =>
    name === 'HalvoraSplash' ? { setLogoPath: (path: string) => mockPaths.push(path) } : null,
}));

const LOGO = 'https://files.example.org/clinics/north%20side.png?signed=1';

let fetched: jest.SpyInstance;
beforeEach(() => {
  mockPaths = [];
  fetched = jest.spyOn(globalThis, 'fetch').mockImplementation(async () => new Response('picture'));
});
afterEach(() => jest.restoreAllMocks());

test('the clinic’s logo is fetched once, and stays when the app’s storage is cleared', async () => {
  await LogoDownload(LOGO);
  jest.replaceProperty(Platform, 'OS', 'android');
  await LogoDownload(LOGO);
  expect(fetched).toHaveBeenCalledTimes(1);
  // The second path has the `file:` prefix because the platform was switched to Android in
  // between.
  expect(mockPaths).toEqual([expect.stringMatching(/halvora\/north20side\.png$/), `file:${mockPaths[0]}`]);
  expect(await listCacheFiles()).toEqual([]);
});

// Each address with a name has its own, so a logo kept from another test can't stand in for the
// download.
test.each([
  ['a refusal', LOGO.replace('north', 'south'), () => new Response('Gone', { status: 404 }), true],
  ['no name', 'https://files.example.org/', () => new Response('page'), true],
  ['a build that can’t show it', LOGO.replace('north', 'west'), () => new Response('picture'), false],
])('%s leaves the splash screen as it is', async (_case, url, answer, canShow) => {
  jest.spyOn(splashScreen, 'canShowClinic').mockReturnValue(canShow);
  fetched.mockImplementation(async () => answer());
  await LogoDownload(url);
  expect(mockPaths).toEqual([]);
});

test('a logo that comes after its patient has left is not shown', async () => {
  const coming = LogoDownload(LOGO.replace('north', 'east'));
  // Clears the logo while the download is still open; the empty path must remain the last one set.
  splashScreen.setLogoPath('');
  await coming;
  expect(fetched).toHaveBeenCalled();
  expect(mockPaths).toEqual(['']);
});
