/*
 * Answers for permissions in a browser. Camera and microphone go through the Permissions API and
 * getUserMedia, notifications through the Notification API, and other kinds get a fixed answer. In
 * a development build with Android chosen, the simulator answers instead.
 */
import { isAndroid } from './os';
import type { PermissionAnswer, PermissionKind } from './permissionKinds';

const MEDIA = { camera: { video: true }, microphone: { audio: true } };

const isMedia = (kind: PermissionKind): kind is keyof typeof MEDIA => kind in MEDIA;

/**
 * Joins two vocabularies: the Permissions API says "prompt" where Notification says "default". A
 * browser's "denied" becomes 'blocked', since asking again brings up no question.
 */
const BROWSER_ANSWERS = { granted: 'granted', denied: 'blocked', prompt: 'denied', default: 'denied' } as const;

function checkOther(kind: PermissionKind): PermissionAnswer {
  // The browser's own file dialogue needs none.
  if (kind === 'photos') return 'granted';
  if (kind === 'notifications' && 'Notification' in window) return BROWSER_ANSWERS[Notification.permission];
  return 'unavailable';
}

type Phone = Pick<typeof import('./permissions'), 'checkPermission' | 'requestPermission'>;

/** Answers in the browser's place, once it was chosen. */
const androidPhone: Phone | null =
  process.env.EXPO_PUBLIC_ENVIRONMENT === 'development' ? require('./simulator/android/permissions') : null;

export async function checkPermission(kind: PermissionKind): Promise<PermissionAnswer> {
  if (androidPhone && isAndroid()) return androidPhone.checkPermission(kind);
  if (!isMedia(kind)) return checkOther(kind);
  // Browsers leave mediaDevices out on pages that aren't served securely.
  if (!navigator.mediaDevices) return 'unavailable';
  try {
    const { state } = await navigator.permissions.query({ name: kind as PermissionName });
    return BROWSER_ANSWERS[state];
  } catch {
    // Some browsers answer only a request.
    return 'denied';
  }
}

export async function requestPermission(kind: PermissionKind): Promise<PermissionAnswer> {
  if (androidPhone && isAndroid()) return androidPhone.requestPermission(kind);
  // Has to precede checkOther, which would only read the present state and not ask.
  if (kind === 'notifications' && 'Notification' in window) {
    return BROWSER_ANSWERS[await Notification.requestPermission()];
  }
  if (!isMedia(kind)) return checkOther(kind);
  if (!navigator.mediaDevices) return 'unavailable';
  // Opening a running camera a second time stops its picture in some browsers.
  if ((await checkPermission(kind)) === 'granted') return 'granted';
  try {
    const stream = await navigator.mediaDevices.getUserMedia(MEDIA[kind]);
    // The stream was opened only to make the browser ask. Unless its tracks are stopped, the
    // camera or microphone stays on.
    for (const part of stream.getTracks()) part.stop();
    return 'granted';
  } catch (error) {
    // Other errors, such as NotFoundError where no camera is connected, aren't a refusal.
    return (error as Error).name === 'NotAllowedError' ? 'blocked' : 'unavailable';
  }
}
