import { EVENT_UPLOAD_AND_SUBMIT_ENTRY_FAILED } from '#/analytics/events';
import { uploadAvatarImage } from '#/api/fileUpload';
import { editUser } from '#/api/userApi';
import { replaceScreen } from '#/navigation/navService';
import type { Photo } from '#/platform/pictureShape';
import type { AppServices } from '#/store/services';
import { createActions, type PlainAction, type Reducer, type Thunk } from '#/store/store';
import {
  awaitsUpload,
  discardPicture,
  type NewPicture,
  pictureSender,
  type SendFailure,
  sendFailure,
  sending,
  showsSent,
  stored,
  withPhoto,
} from './newPicture';
import { loadUserProfile } from './userProfileSlice';

const actions = createActions(
  ['NEW_PHOTO_SAVED', 'PROMISE_SUBMIT_ENTRY', 'RESOLVE_SUBMIT_ENTRY', 'REJECT_SUBMIT_ENTRY'],
  'USER_AVATAR',
);

declare module '#/store/store' {
  interface ActionFields {
    'USER_AVATAR::NEW_PHOTO_SAVED': { data: Photo };
    'USER_AVATAR::PROMISE_SUBMIT_ENTRY': { uploadJobId: string };
    'USER_AVATAR::RESOLVE_SUBMIT_ENTRY': { response: unknown };
    'USER_AVATAR::REJECT_SUBMIT_ENTRY': { errorMessage?: SendFailure };
  }
}

export interface AvatarState extends NewPicture {
  createdAt?: number;
}

const initialAvatarState: AvatarState = {
  uri: null,
  submitting: false,
};

let app: AppServices;

export function initAvatar(services: AppServices): Reducer<AvatarState> {
  app = services;
  return photoReducer;
}

const currentRoute = () => app.store.getState().navService.currentRouteName;

const photoReducer: Reducer<AvatarState> = (state = initialAvatarState, action) => {
  switch (action.type) {
    case 'persist/REHYDRATE':
      return initialAvatarState;
    case 'APP::LOGOUT_RESET':
    case 'APP::SESSION_EXPIRED_RESET':
      discardPicture(state);
      return initialAvatarState;

    case actions.NEW_PHOTO_SAVED:
      if (currentRoute() === 'TakeAvatarPhoto') action.asyncDispatch(() => replaceScreen('AvatarPhotoPreview'));
      return { ...withPhoto(state, action.data), createdAt: Date.now() };
    case actions.PROMISE_SUBMIT_ENTRY:
      return sending(state, action.uploadJobId);
    case 'FILE_UPLOAD::RESOLVE_AVATAR_UPLOAD':
      if (!awaitsUpload(state, action.jobId)) return state;
      action.asyncDispatch(sender.record(action));
      return stored(state, action.fileKey);
    case 'FILE_UPLOAD::REJECT_AVATAR_UPLOAD':
      if (!awaitsUpload(state, action.jobId)) return state;
      return { ...state, submitting: false, errorMessage: sendFailure('Please try again') };
    case actions.RESOLVE_SUBMIT_ENTRY:
      action.asyncDispatch(loadUserProfile());
      // Whoever has left the preview meanwhile isn't fetched back, perhaps out of a measurement.
      if (currentRoute() === 'AvatarPhotoPreview' && showsSent(state))
        action.asyncDispatch(() => app.navigation.navigate('UserProfile'));
      return { ...state, submitting: false };
    case actions.REJECT_SUBMIT_ENTRY:
      return { ...state, submitting: false, errorMessage: action.errorMessage };
    default:
      return state;
  }
};

const record = async (fileKey: string): Promise<unknown> => {
  const state = app.store.getState();
  return state.functionality.isHV
    ? editUser(state, { profile: { avatar: { fileKey } } })
    : app.api!.fileOps.editUserAvatar(fileKey);
};

const sender = pictureSender<unknown>({
  topic: 'profile',
  type: 'UserAvatar',
  pictureOf: ({ avatar }) => avatar,
  upload: (path) => uploadAvatarImage(path),
  record,
  // The same picture twice is one picture.
  findRecord: record,
  promise: (uploadJobId) => ({ type: actions.PROMISE_SUBMIT_ENTRY, uploadJobId }),
  resolve: (response) => ({ type: actions.RESOLVE_SUBMIT_ENTRY, response }),
  reject: (errorMessage) => ({ type: actions.REJECT_SUBMIT_ENTRY, errorMessage }),
  noLocationEvent: EVENT_UPLOAD_AND_SUBMIT_ENTRY_FAILED,
  recordFailedEvent: EVENT_UPLOAD_AND_SUBMIT_ENTRY_FAILED,
});

export const newPhotoSaved = (photo: Photo): PlainAction => ({ type: actions.NEW_PHOTO_SAVED, data: photo });

export const navigateToAvatarPreview = (): Thunk<void> => () => app.navigation.navigate('AvatarPhotoPreview');

export const uploadAndSubmitEntry = sender.upload;
