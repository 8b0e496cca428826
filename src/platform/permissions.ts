import { Camera } from 'expo-camera';
import * as Contacts from 'expo-contacts';
import { answerOf, HOLDERS_ON_ALL_PHONES, type Holders } from './permissionHolders';
import type { PermissionAnswer, PermissionKind, PermissionRationale } from './permissionKinds';

/** The location is missing: only Android needs it, for Bluetooth. */
const HOLDERS: Holders = {
  ...HOLDERS_ON_ALL_PHONES,
  camera: { check: Camera.getCameraPermissionsAsync, request: Camera.requestCameraPermissionsAsync },
  microphone: { check: Camera.getMicrophonePermissionsAsync, request: Camera.requestMicrophonePermissionsAsync },
  contacts: { check: Contacts.getPermissionsAsync, request: Contacts.requestPermissionsAsync },
};

/** Asks the phone, never the patient. */
export async function checkPermission(kind: PermissionKind): Promise<PermissionAnswer> {
  const holder = HOLDERS[kind];
  return holder ? answerOf(await holder.check()) : 'unavailable';
}

/** Asks the patient, where the phone still allows it. */
export async function requestPermission(
  kind: PermissionKind,
  _rationale?: PermissionRationale,
): Promise<PermissionAnswer> {
  const holder = HOLDERS[kind];
  return holder ? answerOf(await holder.request()) : 'unavailable';
}
