import { waitFor } from '@testing-library/react-native';
import { setTopLevelNavigator } from '#/navigation/navService';
import { fileExists, putFile, removeFile } from '#/platform/doubles/files';
import { CAMERA_FOLDER } from '#/platform/filePaths';
import { settled } from '#/testing/localBackend';
import { signedInApp } from '#/testing/signedInApp';
import { createTestApp } from '#/testing/testApp';
import { profileOf } from '../../../local-backend/patientRecord';
import * as avatar from './avatarSlice';
import * as insuranceCard from './insuranceCardSlice';

const PHOTO = { uri: `${CAMERA_FOLDER}new.jpg`, width: 600, height: 600 };

const ROADS = [
  { key: 'avatar', slice: avatar, isHV: true, preview: 'AvatarPhotoPreview', record: '/patient/', store: '/upload' },
  { key: 'avatar', slice: avatar, isHV: false, preview: 'AvatarPhotoPreview', record: 'editUser', store: 'UploadUrl' },
  {
    key: 'insuranceCard',
    slice: insuranceCard,
    isHV: false,
    preview: 'InsuranceCardPreview',
    record: 'uploadInsurance',
    store: 'getPresignedUpload',
  },
] as const;

describe.each(ROADS)('$key (product back end: $isHV)', ({ key, slice, isHV, preview, record, store }) => {
  function onPreview() {
    const { app, api, backend, patient } = signedInApp(isHV, 'maria', { netInfo: { isConnected: true } });
    const { dispatch, getState } = app.store;
    const turnPage = jest.fn();
    app.navigation = { dispatch: turnPage, navigate: turnPage, goBack: turnPage };
    const getRootState = () => ({ index: 0, routes: [{ key: 'page', name: getState().navService.currentRouteName }] });
    setTopLevelNavigator({ getRootState } as unknown as Parameters<typeof setTopLevelNavigator>[0]);
    putFile(PHOTO.uri, new Uint8Array([1, 2, 3]));
    dispatch(slice.newPhotoSaved(PHOTO));
    dispatch({ type: 'NAV_SERVICE::ROUTE_CHANGED', routeName: preview });
    const picture = () => getState()[key];
    const start = () => dispatch(slice.uploadAndSubmitEntry());
    const ended = () => waitFor(() => expect(picture().submitting).toBe(false));
    const recorded = async () =>
      key === 'avatar' ? Number(profileOf(patient).avatar !== null) : (await api.fileOps.insuranceCardList()).length;
    return { dispatch, faults: backend.services.faults, turnPage, picture, start, ended, recorded };
  }

  test('two taps send it once, and lead on', async () => {
    const { start, ended, recorded, turnPage } = onPreview();
    await Promise.all([start(), start()]);
    await ended();
    expect([await recorded(), turnPage.mock.calls.length]).toEqual([1, 1]);
  });

  test('a patient who has gone elsewhere meanwhile stays there', async () => {
    const { start, ended, recorded, turnPage, dispatch } = onPreview();
    await start();
    dispatch({ type: 'NAV_SERVICE::ROUTE_CHANGED', routeName: 'Home' });
    await ended();
    expect([await recorded(), turnPage.mock.calls.length]).toEqual([1, 0]);
  });

  test('one taken while the first is on its way stays on its preview, to be sent next', async () => {
    const { start, ended, recorded, turnPage, dispatch, picture } = onPreview();
    const second = { ...PHOTO, uri: `${CAMERA_FOLDER}second.jpg` };
    putFile(second.uri, new Uint8Array([4]));
    await start();
    dispatch(slice.newPhotoSaved(second));
    await ended();
    expect([await recorded(), turnPage.mock.calls.length, picture().uri]).toEqual([1, 0, second.uri]);
    expect([await fileExists(PHOTO.uri), await fileExists(second.uri)]).toEqual([false, true]);

    await start();
    await ended();
    expect([await recorded(), turnPage.mock.calls.length]).toEqual([key === 'avatar' ? 1 : 2, 1]);
  });

  test.each([
    ['Image no longer exists', null],
    ['Please try again', store],
    ['Sync failed', record],
  ])('a failure ends on the preview: %s', async (description, path) => {
    const { start, ended, recorded, turnPage, faults, picture } = onPreview();
    if (path) faults.add({ kind: 'refuse', path });
    else removeFile(PHOTO.uri);
    await start();
    await ended();
    expect(picture().errorMessage).toEqual({ title: 'Upload failed', description });
    expect([await recorded(), turnPage.mock.calls.length]).toEqual([0, 0]);
  });

  test('the upload of an earlier session is not recorded, and its file leaves the phone', async () => {
    const { dispatch, recorded, picture } = onPreview();
    dispatch({ type: 'APP::SESSION_EXPIRED_RESET' });
    const type = `FILE_UPLOAD::RESOLVE_${key === 'avatar' ? 'AVATAR' : 'INSURANCE_CARD'}_UPLOAD` as const;
    dispatch({ type, jobId: 'old', location: 'legacy', fileKey: 'old.jpg' });
    await settled();
    expect([await recorded(), picture().errorMessage, await fileExists(PHOTO.uri)]).toEqual([0, undefined, false]);
  });
});

test('a restart keeps the list of cards and ends a send', () => {
  const app = createTestApp({ insuranceCard: { ...PHOTO, submitting: true, loading: true, lastLoadTime: 5 } });
  expect(app.store.getState().insuranceCard).toEqual({ ...insuranceCard.initialInsuranceCardState, lastLoadTime: 5 });
});
