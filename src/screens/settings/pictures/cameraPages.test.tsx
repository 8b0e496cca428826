import { act } from '@testing-library/react-native';
import { newPhotoSaved } from '#/features/settings/insuranceCardSlice';
import { navigate } from '#/navigation/navService';
import { putFile } from '#/platform/doubles/files';
import { CAMERA_FOLDER } from '#/platform/filePaths';
import { openPages, pressBack, settle, startClock, tap } from '#/testing/resultsTesting';

beforeEach(() => startClock());
afterEach(() => jest.useRealTimers());

test('a card that was sent under a message isn’t offered again', async () => {
  const { app, backend, dispatch, front } = openPages({ isHV: false });
  const uri = `${CAMERA_FOLDER}card.jpg`;
  putFile(uri, new Uint8Array([1]));
  await act(async () => navigate('TakeInsuranceCardPhoto'));
  await act(async () => dispatch(newPhotoSaved({ uri, width: 600, height: 960 })));
  const answer = backend.faults.hold('uploadInsurance');
  await tap('Submit');
  await act(async () => navigate('Chat'));
  answer();
  await settle();
  expect(front()).toBe('Chat');
  await pressBack();
  expect([front(), app.store.getState().insuranceCard.entryMap.length]).toEqual(['InsuranceCardList', 1]);
});

test('whoever has read a message while the last card went isn’t left on an empty page', async () => {
  const [createdAt, fileInfo] = ['2026-01-01', { fileKey: 'c.jpg', link: 'https://example.com/c.jpg' }];
  const card = { id: 'c', member: { id: '1', username: 'maria' }, createdAt, updatedAt: createdAt, fileInfo };
  const { backend, front } = openPages({ isHV: false, stored: { insuranceCard: { entryMap: [card] } } });
  const answer = backend.faults.hold('insuranceList');
  await act(async () => navigate('InsuranceCardList'));
  await settle();
  await act(async () => navigate('Chat'));
  answer();
  await settle();
  expect(front()).toBe('Chat');
  await pressBack();
  expect(front()).toBe('Home');
});
