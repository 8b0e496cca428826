/*
 * Takes a new profile picture from the camera through its preview to the upload. The shared steps
 * come from createPicture, whose reducer handles the actions; photoReducer wraps it to add the
 * time of the photo, the reload of the profile and the cleanup at sign-out. initAvatar must run
 * before the rest, since it sets the app that the other functions use.
 */
import { EVENT_UPLOAD_AND_SUBMIT_ENTRY_FAILED } from '#/analytics/events';
import { uploadAvatarImage } from '#/api/fileUpload';
import { closePage } from '#/navigation/navService';
import type { Photo } from '#/platform/pictureShape';
import type { AppServices } from '#/store/services';
import { createActions, type PlainAction, type Reducer, type Thunk } from '#/store/store';
import { createPicture, discardPicture, type NewPicture, type SendFailure } from './newPicture';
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

const photoReducer: Reducer<AvatarState> = (state = initialAvatarState, action) => {
  switch (action.type) {
    case 'persist/REHYDRATE':
      // Whatever was saved is dropped at the start, so an upload cut off by a restart doesn't come
      // back as submitting.
      return initialAvatarState;
    case 'APP::LOGOUT_RESET':
    case 'APP::SESSION_EXPIRED_RESET':
      // Needs the old state, which still holds the picture, so it comes before the reset.
      discardPicture(state);
      return initialAvatarState;

    case actions.NEW_PHOTO_SAVED:
      return { ...picture.reduce(state, action), createdAt: Date.now() };
    case actions.RESOLVE_SUBMIT_ENTRY:
      action.asyncDispatch(loadUserProfile());
      // The patient may have left the preview during the upload, and then no page is closed.
      if (picture.isOnPreview(app.store.getState())) {
        action.asyncDispatch(() => closePage(({ name }) => name === 'AvatarPhotoPreview'));
      }
      return picture.reduce(state, action);
    default:
      return picture.reduce(state, action);
  }
};

const record = (fileKey: string) => app.api!.fileOps.editUserAvatar(fileKey);

/**
 * photoReducer uses this constant from above its definition, which works because the reducer first
 * runs after the module has loaded.
 */
const picture = createPicture<unknown>({
  prefix: 'USER_AVATAR',
  kind: 'AVATAR',
  camera: 'TakeAvatarPhoto',
  preview: 'AvatarPhotoPreview',
  topic: 'profile',
  type: 'UserAvatar',
  pictureOf: ({ avatar }) => avatar,
  upload: (path) => uploadAvatarImage(path),
  record,
  // The same picture twice is one picture.
  findRecord: record,
  resolve: (response) => ({ type: actions.RESOLVE_SUBMIT_ENTRY, response }),
  noLocationEvent: EVENT_UPLOAD_AND_SUBMIT_ENTRY_FAILED,
  recordFailedEvent: EVENT_UPLOAD_AND_SUBMIT_ENTRY_FAILED,
});

export const newPhotoSaved = (photo: Photo): PlainAction => ({ type: actions.NEW_PHOTO_SAVED, data: photo });

export const navigateToAvatarPreview = (): Thunk<void> => () => app.navigation.navigate('AvatarPhotoPreview');

export const uploadAndSubmitEntry = picture.upload;
