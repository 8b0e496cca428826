/*
 * Checks or requests the phone's permissions, then sends each set of answers to analytics and into
 * the store. Answers travel keyed by permission kind and are renamed only at the two exits: to
 * platform identifiers for the report, and to status fields for the store. Which kinds exist, and
 * which field each fills, depends on the platform. Checking runs in parallel and opens no
 * dialogue, while requesting goes one kind at a time.
 */
import { trackWithProperties } from '#/analytics/client';
import { EVENT_PERMISSIONS } from '#/analytics/events';
import { t } from '#/i18n/translator';
import { isAndroid } from '#/platform/os';
import {
  ANDROID_PERMISSIONS,
  IOS_PERMISSIONS,
  type PermissionAnswer,
  type PermissionKind,
  type PermissionRationale,
} from '#/platform/permissionKinds';
import { checkPermission, requestPermission } from '#/platform/permissions';
import type { Thunk } from '#/store/store';

/** What the app knows of the phone's permissions. A status is absent until it was first asked for. */
export interface PermissionStatuses {
  cameraStatus?: PermissionAnswer;
  microphoneStatus?: PermissionAnswer;
  photoLibraryStatus?: PermissionAnswer;
  contactsStatus?: PermissionAnswer;
  locationAlwaysStatus?: PermissionAnswer;
  locationWhenInUseStatus?: PermissionAnswer;
  coarseLocationStatus?: PermissionAnswer;
  fineLocationStatus?: PermissionAnswer;
  readContactsStatus?: PermissionAnswer;
  writeContactsStatus?: PermissionAnswer;
  notificationStatus?: PermissionAnswer;
  addToContactsStatus?: 'added' | 'unavailable';
}

/**
 * `addToContactsStatus` is left out because it holds no permission answer, so no kind may map to
 * it.
 */
type StatusField = Exclude<keyof PermissionStatuses, 'addToContactsStatus'>;
type Fields = { [K in PermissionKind]?: StatusField };

/**
 * One kind can fill different fields on the two platforms: `contacts` goes to `readContactsStatus`
 * here but to `contactsStatus` on iOS, and `location` to `fineLocationStatus` here but to
 * `locationWhenInUseStatus` there.
 */
const ANDROID_FIELDS = {
  camera: 'cameraStatus',
  contacts: 'readContactsStatus',
  writeContacts: 'writeContactsStatus',
  microphone: 'microphoneStatus',
  photos: 'photoLibraryStatus',
  coarseLocation: 'coarseLocationStatus',
  location: 'fineLocationStatus',
  notifications: 'notificationStatus',
} as const satisfies Fields;

const IOS_FIELDS = {
  camera: 'cameraStatus',
  contacts: 'contactsStatus',
  microphone: 'microphoneStatus',
  photos: 'photoLibraryStatus',
  locationAlways: 'locationAlwaysStatus',
  location: 'locationWhenInUseStatus',
  notifications: 'notificationStatus',
} as const satisfies Fields;

/**
 * Callers must pass only kinds that the current platform's table has. For `writeContacts` on iOS
 * the lookup gives undefined, and `statusesOf` would file the answer under the key "undefined".
 */
const fields = (): Fields => (isAndroid() ? ANDROID_FIELDS : IOS_FIELDS);

const identifierOf = (kind: PermissionKind) => {
  // The wider type lets any kind be looked up, including one that this platform's table lacks.
  // Such a kind is then reported under its own name.
  const identifiers: { [K in PermissionKind]?: string } = isAndroid() ? ANDROID_PERMISSIONS : IOS_PERMISSIONS;
  return identifiers[kind] ?? kind;
};

type Answers = { [K in PermissionKind]?: PermissionAnswer };

const entriesOf = (answers: Answers) => Object.entries(answers) as [PermissionKind, PermissionAnswer][];

export function reportAnswers(answers: Answers) {
  // Notifications bypass the identifier table and are reported under one fixed name on both
  // platforms.
  const properties = entriesOf(answers).map(([kind, answer]) => [
    kind === 'notifications' ? 'notificationStatus' : identifierOf(kind),
    answer,
  ]);
  trackWithProperties(EVENT_PERMISSIONS, Object.fromEntries(properties));
}

/** The answers under the names by which the app keeps them. */
export const statusesOf = (answers: Answers): PermissionStatuses =>
  Object.fromEntries(entriesOf(answers).map(([kind, answer]) => [fields()[kind], answer]));

/** Asks the phone, not the patient. */
export async function checkPermissions(kinds: PermissionKind[]): Promise<Answers> {
  // `Promise.all` keeps the order of its input, so each index still pairs a kind with its answer.
  // If one check rejects, the whole call rejects and no answers come back.
  const answers = await Promise.all(kinds.map(checkPermission));
  return Object.fromEntries(kinds.map((kind, index) => [kind, answers[index]]));
}

/** The statuses are kept, and reported to the back end with the phone. */
export const updatePermissionsStatus =
  (statuses: PermissionStatuses): Thunk<void> =>
  (dispatch) =>
    dispatch({ type: 'AUTHORITY_STATUS::UPDATE_PERMISSION_STATUS', forceUpdate: true, ...statuses });

export const checkAllPermissions = (): Thunk<Promise<void>> => async (dispatch) => {
  // The keys of the platform's table double as the list of what to check, so a kind added there is
  // checked, reported and kept without further change.
  const answers = await checkPermissions(Object.keys(fields()) as PermissionKind[]);
  reportAnswers(answers);
  dispatch(updatePermissionsStatus(statusesOf(answers)));
};

const RATIONALES: { [K in PermissionKind]?: [title: string, message: string] } = {
  contacts: ['“Halvora” Would Like to Access Your Contacts', 'NSContactsUsageDescription'],
  camera: ['“Halvora” Would Like to Access Your Camera', 'NSCameraUsageDescription'],
  microphone: ['“Halvora” Would Like to Access Your Microphone', 'NSMicrophoneUsageDescription'],
};

function rationaleFor(kind: PermissionKind): PermissionRationale | undefined {
  const texts = RATIONALES[kind];
  // A kind without texts gives undefined, so the request goes out without a rationale. The texts
  // are translated at each call, not when the module loads.
  return texts && { title: t(texts[0]), message: t(texts[1]), buttonPositive: t('OK') };
}

/** One after the other, since each opens a dialogue of its own. */
async function requestPermissions(kinds: PermissionKind[]): Promise<Answers> {
  const answers: Answers = {};
  // If a request rejects, the loop ends and the answers already given are lost to the caller, so
  // they are neither reported nor kept.
  for (const kind of kinds) answers[kind] = await requestPermission(kind, rationaleFor(kind));
  return answers;
}

/**
 * Takes a function rather than a list, so the platform is asked when the thunk runs and not when
 * it is created.
 */
const requestAndKeep =
  (kinds: () => PermissionKind[]): Thunk<Promise<void>> =>
  async (dispatch) => {
    const answers = await requestPermissions(kinds());
    reportAnswers(answers);
    dispatch(updatePermissionsStatus(statusesOf(answers)));
  };

export const contactsKinds = (): PermissionKind[] => (isAndroid() ? ['contacts', 'writeContacts'] : ['contacts']);

export const askForContacts = () => requestAndKeep(contactsKinds);

export const askForCameraAndMicrophone = () => requestAndKeep(() => ['camera', 'microphone']);

export const askForCamera = (): Thunk<Promise<void>> => async (dispatch) => {
  // Awaited first, so the camera's answer is already reported and kept before the album's dialogue
  // opens.
  await dispatch(requestAndKeep(() => ['camera']));
  // Pictures come from the album as well. The answer is of no further use.
  if (isAndroid()) await requestPermission('photos');
};
