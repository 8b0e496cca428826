import type { AppServices } from '#/store/services';
import type { Reducer } from '#/store/store';

export interface AvatarState {
  /** The new picture. */
  uri: string | null;
  width?: number;
  height?: number;
  fileInfo?: { fileKey: string | null; link: string };
  createdAt?: number;
  uploadJobId?: string;
  submitting: boolean;
  errorMessage?: { title: string; description: string };
}

export const initialAvatarState: AvatarState = {
  uri: null,
  submitting: false,
};

export function initAvatar(_app: AppServices): Reducer<AvatarState> {
  return (state = initialAvatarState) => state;
}
