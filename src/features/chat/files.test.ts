import { Platform } from 'react-native';
import { abandonOpenRequests } from '#/api/transport/openRequests';
import { SafeAlert } from '#/components/dialogs/SafeAlert';
import { translator } from '#/i18n/translator';
import { putFile, removeFile } from '#/platform/doubles/files';
import { setPermission } from '#/platform/doubles/permissions';
import { answerNextShare, saved, shared } from '#/platform/doubles/sharing';
import { cachePath } from '#/platform/filePaths';
import { chatPhone } from '#/testing/chatTesting';
import { settled } from '#/testing/localBackend';
import { setOnline } from '#/testing/measurementsTesting';
import { layPages } from '#/testing/sessionsTesting';
import { MEAL_PLAN } from '../../../local-backend/domains/chat/seed';
import { openSharedPhoto } from './chatSlice';
import { getNormalizedURL, getPreview } from './linkPreview';
import { saveFileKeyAndPath } from './photoLinks';
import { saveShownFile, shareShownFile } from './sharedFile';

const COPY = cachePath('copy');
const shownAlerts: unknown[] = [];
const lastAlert = () => shownAlerts.at(-1);

beforeAll(() => translator.start());
beforeEach(() => {
  jest.spyOn(console, 'log').mockImplementation(() => {});
  jest.spyOn(SafeAlert, 'alert').mockImplementation((title, text) => void shownAlerts.push([title, text]));
  putFile(COPY, new Uint8Array([1]));
  for (const list of [saved, shared, shownAlerts]) list.length = 0;
});
afterEach(() => jest.restoreAllMocks());

test('a document opens from its copy while that exists, and from a fresh link afterwards', async () => {
  const phone = chatPhone();
  const open = async () => {
    phone.dispatch(openSharedPhoto({ file: { fileKey: MEAL_PLAN }, isPDF: true, time: 0 }));
    await settled();
    return [phone.chat().viewSharedPhoto?.linkPath, phone.chat().viewSharedPhoto?.file.link];
  };
  phone.dispatch(saveFileKeyAndPath({ fileKey: MEAL_PLAN, path: COPY }));
  expect(await open()).toEqual([COPY, undefined]);
  removeFile(COPY);
  expect(await open()).toEqual([undefined, expect.stringContaining('signature')]);

  phone.dispatch({ type: 'APP_STATE::APP_CAME_TO_FOREGROUND' });
  await settled();
  expect(phone.chat().viewSharedPhoto?.file.fileKey).toBe(MEAL_PLAN);
});

test('a file that was opened without a network gets its link when that is back', async () => {
  const phone = chatPhone({ online: false });
  phone.dispatch(openSharedPhoto({ file: { fileKey: MEAL_PLAN }, isPDF: true, time: 0 }));
  setOnline(phone.app, true);
  await settled();
  expect(phone.chat().viewSharedPhoto?.file.link).toContain('signature');
});

test('a share says where it was saved, and a cancelled one says nothing', async () => {
  const file = { fileKey: 'a/b/plan.v2.png', path: COPY };
  answerNextShare({ shared: false });
  await shareShownFile(file, () => {});
  expect(shownAlerts).toEqual([]);
  answerNextShare({ shared: true, target: 'com.apple.UIKit.activity.SaveToCameraRoll' });
  await shareShownFile(file, () => {});
  expect(shared.at(-1)).toMatchObject({
    fileName: 'plan.png',
    type: 'image/png',
    title: 'Share plan.png from Halvora app',
  });
  expect(lastAlert()).toEqual(['Success', 'Saved to Photos']);
});

test('a file of the chat is shared at once over a reading, and later when the reading is in front by then', async () => {
  const file = { fileKey: 'a/b/plan.png', path: COPY };
  chatPhone();
  layPages('Home', 'MeasurementResultBg', 'Chat', 'ChatSharedFile');
  void shareShownFile(file, () => {});
  await settled();
  expect(shared).toHaveLength(1);
  layPages('Home', 'MeasurementResultBg');
  void shareShownFile(file, () => {});
  await settled();
  expect(shared).toHaveLength(1);
  layPages('Home');
  await settled();
  expect(shared).toHaveLength(2);
});

test.each([
  ['a.jpg', COPY, 'granted', ['album'], ['Success', 'Saved to Gallery']],
  ['a.JPG', COPY, 'granted', ['downloads'], ['Success', 'Saved to Downloads']],
  ['a.pdf', 'gone', 'granted', [], ['Download failed', undefined]],
  ['a.pdf', COPY, 'denied', [], ['Download failed', 'Make sure the storage permission is granted on your phone.']],
] as const)('Android saves %s from %s (%s)', async (fileKey, path, answer, places, alert) => {
  jest.replaceProperty(Platform, 'OS', 'android');
  setPermission('photos', answer);
  await saveShownFile({ fileKey, path });
  expect([saved.map(({ place }) => place), lastAlert()]).toEqual([places, alert]);
});

test.each([COPY, 'gone'])('whoever signs in during a download hears nothing of it (%s)', async (path) => {
  jest.replaceProperty(Platform, 'OS', 'android');
  setPermission('photos', 'granted');
  const saving = saveShownFile({ fileKey: 'a.pdf', path });
  abandonOpenRequests();
  await saving;
  expect([saved, shownAlerts]).toEqual([[], []]);
});

test.each([
  ['see https://a.example.com/x/y?z=1 today', 'https://a.example.com/x/y?z=1'],
  ['version 1.2.3', undefined],
  ['done.Thanks or a.co or NAME.COM', undefined],
  ['ab.co', 'ab.co'],
])('the link in “%s”', (text, link) => expect(getNormalizedURL(text)).toBe(link));

test('a preview is read from the page; other content has only its site’s icon', async () => {
  const { dispatch } = chatPhone();
  await settled();
  const serve = (type: string, body: string) => {
    jest.spyOn(globalThis, 'fetch').mockResolvedValueOnce(new Response(body, { headers: { 'Content-Type': type } }));
  };
  serve(
    'text/html',
    `<title> Salt &amp; you&#x21; </title><meta content='Less' name=description><link rel="shortcut icon" href="/i.png">
     <img src="javascript:x"><img alt="" src="../a.png">`,
  );
  expect(await dispatch(getPreview('site.org/p/q'))).toEqual({
    title: 'Salt & you!',
    description: 'Less',
    images: ['https://site.org/a.png'],
    favicons: ['https://site.org/i.png'],
  });
  serve('image/png', '<title>No</title>');
  expect(await dispatch(getPreview('site.org/a.png'))).toMatchObject({
    title: '',
    images: [],
    favicons: ['https://site.org/favicon.ico'],
  });
  await expect(dispatch(getPreview('amy@site.org'))).rejects.toThrow('No web address');
});
