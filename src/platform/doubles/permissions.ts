import type { PermissionAnswer, PermissionKind } from '../permissionKinds';

const answers = new Map<PermissionKind, PermissionAnswer>();
const onRequest = new Map<PermissionKind, PermissionAnswer>();

/** The kinds that the patient was asked for, in order. */
export const requestedPermissions: PermissionKind[] = [];

/** What the phone holds now, and what the patient will answer when asked. Nothing is granted at first. */
export const setPermission = (kind: PermissionKind, now: PermissionAnswer, whenAsked = now) => {
  answers.set(kind, now);
  onRequest.set(kind, whenAsked);
};

export const resetPermissions = () => {
  answers.clear();
  onRequest.clear();
  requestedPermissions.length = 0;
};

export const checkPermission = async (kind: PermissionKind): Promise<PermissionAnswer> => answers.get(kind) ?? 'denied';

export const requestPermission = async (kind: PermissionKind): Promise<PermissionAnswer> => {
  requestedPermissions.push(kind);
  const answer = onRequest.get(kind) ?? 'denied';
  answers.set(kind, answer);
  return answer;
};
