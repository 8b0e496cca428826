import type { AppState } from '#/store/store';
import { createTestApp } from '#/testing/testApp';

/** What is the phone's own, and what files each patient's data under their name; of some slices only these fields. */
const STAYS: { [K in keyof AppState]?: true | (keyof AppState[K])[] } = {
  addDevice: true,
  appCache: true,
  appDownloadCheck: ['appLogoUrl', 'blockerTitle', 'blockerMessage'],
  appOnboarding: true,
  appState: true,
  appVersionCheck: true,
  audit: true,
  authorityStatus: true,
  chat: ['displayTutorialAndroid'],
  deviceInfo: true,
  exercise: ['users'],
  faqs: true,
  fileUpload: true,
  keyboard: true,
  loginForm: true,
  measureForm: ['onBoarding', 'onBoardingExercise', 'recheckBP'],
  measureWithQA7: true,
  mixpanelTrack: true,
  mock: true,
  navService: true,
  netInfo: true,
  notifications: ['registrationToken'],
  onlineClass: ['classMap', 'handledMessagesId'],
  redirect: true,
  rememberMe: true,
  selfAssignment: ['assignmentStatus'],
  serverConfig: true,
  takeMedications: true,
  tips: ['users'],
  userManuals: true,
  videoMeeting: ['handledMap'],
};

/** Another value in every plain field. */
function used(value: unknown): unknown {
  if (typeof value === 'boolean') return !value;
  if (typeof value === 'number') return value + 1;
  if (Array.isArray(value)) return ['hers'];
  if (!value || typeof value !== 'object') return 'hers';
  const fields = Object.entries(value).map(([field, each]) => [field, used(each)]);
  return Object.fromEntries(fields.length > 0 ? fields : [['hers', {}]]);
}

function signedOut(stored: Parameters<typeof createTestApp>[0] = {}) {
  const { dispatch, getState } = createTestApp(stored).store;
  for (const type of ['AUTH::PROMISE_LOGOUT', 'APP::LOGOUT_RESET', 'AUTH::RESOLVE_LOGOUT'] as const) dispatch({ type });
  return getState();
}

const keys = (Object.keys(signedOut()) as (keyof AppState)[]).filter((key) => STAYS[key] !== true);

test.each(keys)('a sign-out leaves nothing of its patient in %s', (key) => {
  const clean = signedOut()[key];
  const kept = Object.fromEntries([STAYS[key] ?? []].flat().map((field) => [field, expect.anything()]));
  expect(signedOut({ [key]: used(clean) })[key]).toEqual({ ...clean, ...kept });
});
