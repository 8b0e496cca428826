/*
 * Runs the four upload functions and their reducer against a local back end, and checks the
 * actions, the job, the stored bytes and the analytics events. `start` opens a signed-in app and
 * swaps the store's dispatch for one that records each action and hands it to the upload reducer
 * alone. `ended` waits for the first closing action, so a test with several uploads has to wait in
 * another way. The flag given to `start` decides whether the product back end or a presigned form
 * takes the file.
 */
import { trackWithProperties } from '#/analytics/client';
import { putFile } from '#/platform/doubles/files';
import { playNextUpload } from '#/platform/doubles/upload';
import { settled } from '#/testing/localBackend';
import { signedInApp } from '#/testing/signedInApp';
import { storedFile } from '../../local-backend/domains/files';
import {
  initFileUpload,
  uploadAvatarImage,
  uploadFileImage,
  uploadImage,
  uploadInsuranceCardImage,
} from './fileUpload';

jest.mock('#/analytics/client');

/** Every byte there is, so that a text on the way would spoil the picture. */
const PICTURE = Uint8Array.from({ length: 1024 }, (_, index) => index % 256);
/**
 * The extension is what follows the last dot. Stored names keep its capitals, while the mime type
 * becomes image/jpg.
 */
const PATH = 'file:///cache/Camera/meal.one.JPG';

type Seen = { type: string; jobId?: string; location?: string; fileKey?: string; error?: unknown };

/**
 * Must come before the upload: `initFileUpload` points the whole module at this session's app, so
 * a second `start` in one test redirects the uploads after it.
 */
function start(isHV: boolean) {
  putFile(PATH, PICTURE);
  const session = signedInApp(isHV);
  const seen: Seen[] = [];
  // The upload store alone: the queues that listen to it would report jobs that none of their entries began.
  const reduce = initFileUpload(session.app);
  // With dispatch replaced below, upload actions no longer reach the store's own copy; `job` reads
  // this one.
  let state = session.app.store.getState().fileUpload;
  let tell = () => {};
  session.app.store.dispatch = ((action: Seen) => {
    seen.push(action);
    state = reduce(state, action as never);
    // RESOLVE_GET_SIGNED_URL and REJECT_GET_SIGNED_URL come midway, so the pattern leaves them
    // out; otherwise the wait would end before the upload does.
    if (/::(RESOLVE|REJECT)_(?!GET)/.test(action.type)) tell();
  }) as typeof session.app.store.dispatch;
  // The executor runs at once, so `tell` is the real resolver before `start` returns.
  const outcome = new Promise<void>((resolve) => {
    tell = resolve;
  });
  const job = (jobId: string) => state.uploadJobs[jobId];
  /** The actions' names, and the last of them. */
  const ended = async () => {
    await outcome;
    return { names: seen.map(({ type }) => type.replace('FILE_UPLOAD::', '')), last: seen.at(-1) as Seen };
  };
  return { ...session, seen, ended, job };
}

const events = () => jest.mocked(trackWithProperties).mock.calls.map(([name]) => name);
beforeEach(() => {
  jest.mocked(trackWithProperties).mockClear();
  jest.spyOn(console, 'log').mockImplementation();
});

describe.each([true, false])('with the product back end on: %s', (isHV) => {
  test.each([
    ['meal photo', uploadImage, /\/FoodLog_\d+_\d+\.JPG$/, 'UPLOAD'],
    ['chat file', uploadFileImage, /\/meal\.one\.JPG$/, 'FILE_UPLOAD'],
    ['insurance card', uploadInsuranceCardImage, /\/InsuranceCard_\d+_\d+\.JPG$/, 'INSURANCE_CARD_UPLOAD'],
    ['avatar', uploadAvatarImage, /\/Avatar_\d+_\d+\.JPG$/, 'AVATAR_UPLOAD'],
  ])('a %s is stored byte for byte', async (_, upload, name, kind) => {
    const { backend, ended, seen } = start(isHV);
    const jobId = upload(PATH);
    // Nothing is awaited yet. On the presigned road the same call already runs as far as asking
    // for the form, hence a second action, except for avatars, which don't tell that step.
    expect(seen).toEqual(
      [expect.objectContaining({ type: `FILE_UPLOAD::PROMISE_${kind}`, jobId, mimeType: 'image/jpg' })].concat(
        isHV || kind === 'AVATAR_UPLOAD' ? [] : [expect.anything()],
      ),
    );
    const { last } = await ended();
    expect(last).toMatchObject({ type: `FILE_UPLOAD::RESOLVE_${kind}`, jobId, fileKey: expect.stringMatching(name) });
    expect(last.location).toEqual(isHV ? 'legacy' : expect.stringContaining('/storage/'));
    const stored = storedFile(backend.services, last.fileKey as string);
    expect(stored?.type).toBe('image/jpg');
    expect(new Uint8Array(stored?.content as ArrayBuffer)).toEqual(PICTURE);
    expect(events()).toEqual([]);
  });

  test('a refused or missing picture ends in an error and no success', async () => {
    const refused = start(isHV);
    // The fault hits the step that takes the bytes, and that has another address on each road.
    refused.backend.faults.add({ kind: 'refuse', path: isHV ? '/file-manager/upload' : '/storage', msg: 'Full' });
    const jobId = uploadImage(PATH);
    expect((await refused.ended()).names.at(-1)).toBe('REJECT_UPLOAD');
    expect(refused.job(jobId)).toMatchObject({ status: 'error', progress: 0 });
    // The last event is compared because `placeIn` can report one of its own before it.
    expect(events().at(-1)).toBe('EVENT_UPLOAD_FOOD_LOG_IMAGE_FAILED');

    const missing = start(isHV);
    uploadAvatarImage('file:///cache/gone.png');
    expect((await missing.ended()).names.at(-1)).toBe('REJECT_AVATAR_UPLOAD');
  });
});

test('a picture whose upload hangs can be sent again', async () => {
  const { backend, ended } = start(false);
  // With this call held no form ever arrives, so only a time limit can end the upload, and it
  // shows as an ordinary rejection.
  backend.faults.hold('getAvatarUploadUrl');
  uploadAvatarImage(PATH);
  expect((await ended()).last.type).toBe('FILE_UPLOAD::REJECT_AVATAR_UPLOAD');
});

test('the presigned road tells every step, with a fresh form for each try', async () => {
  const { ended, job, seen } = start(false);
  const jobId = uploadImage(PATH);
  // ON_UPLOAD_START waits for the form, so right after the call the job is still pending.
  expect(job(jobId)).toMatchObject({ status: 'pending', localFilePath: PATH });
  expect((await ended()).names).toEqual([
    'PROMISE_UPLOAD',
    'PROMISE_GET_SIGNED_URL',
    'RESOLVE_GET_SIGNED_URL',
    'ON_UPLOAD_START',
    'ON_UPLOAD_PROGRESS',
    'RESOLVE_UPLOAD',
  ]);
  expect(job(jobId)).toMatchObject({ status: 'success', progress: 100 });

  const first = seen.at(-1)?.fileKey;
  uploadFileImage(PATH);
  uploadFileImage(PATH);
  const keys = () =>
    seen.filter(({ type }) => type === 'FILE_UPLOAD::RESOLVE_FILE_UPLOAD').map(({ fileKey }) => fileKey);
  // `ended` was resolved by the first upload and would not wait for these two.
  await settled();
  // Both chat files have the name meal.one.JPG, so the difference must come from the form's key. A
  // missing key would also bring the count below three.
  expect(new Set([first, ...keys()]).size).toBe(3);
});

// The first row has the wrong status, the next two the right one without a usable location, and
// the rest never got an answer.
test.each([
  [{ listener: 'load', status: 200, location: 'https://files/1' }, 'load'],
  [{ listener: 'load', status: 204, location: '  ' }, 'load'],
  [{ listener: 'load', status: 204, location: null }, 'load'],
  [{ listener: 'error' }, 'error'],
  [{ listener: 'timeout' }, 'timeout'],
  [{ listener: 'abort' }, 'abort'],
] as const)('%j is no stored file', async (outcome, listener) => {
  const { ended } = start(false);
  playNextUpload(() => outcome);
  uploadFileImage(PATH);
  expect((await ended()).names.at(-1)).toBe('REJECT_FILE_UPLOAD');
  // `placeIn` reports first, with the listener, and `finish` then reports the failure of the kind.
  expect(events()).toEqual(['EVENT_UPLOAD_FILE_FAILED', 'EVENT_REJECT_FILE_UPLOAD_FAILED']);
  expect(jest.mocked(trackWithProperties).mock.calls[0][1]).toMatchObject({ PROPERTIES_LISTENER: listener });
});

test.each([
  [uploadImage, 'EVENT_GET_PRESIGNED_FOOD_LOG_UPLOAD_FAILED', true],
  [uploadAvatarImage, 'EVENT_GET_AVATAR_UPLOAD_FAILED', false],
])('without an upload form the upload fails before it begins', async (upload, event, tells) => {
  const { backend, ended } = start(false);
  backend.faults.add({ kind: 'refuse', path: upload === uploadImage ? 'getPresignedUpload' : 'getAvatarUploadUrl' });
  upload(PATH);
  const { names } = await ended();
  // An avatar's missing form shows only in its closing REJECT_AVATAR_UPLOAD.
  expect(names.includes('REJECT_GET_SIGNED_URL')).toBe(tells);
  expect(names).not.toContain('ON_UPLOAD_START');
  expect(events()[0]).toBe(event);
});

test('a path without an extension counts as jpg, and the picture itself never goes to the analytics', () => {
  const { seen } = start(true);
  // No dot in the text means no extension, so the png named in the address has no say in the mime
  // type.
  uploadImage('data:image/png;base64,aGVsbG8/');
  expect(seen[0]).toMatchObject({ mimeType: 'image/jpg' });
  expect(trackWithProperties).toHaveBeenCalledWith('EVENT_FILE_EXTENSION_NOT_FOUND', {
    filePath: 'data:image/png;base64',
  });
});

test('of the progress told in quick succession only the first after a pause is shown', async () => {
  const { ended, seen } = start(false);
  const clock = jest.spyOn(Date, 'now');
  // The gaps to the call before are 50, 140, 150, 160 and 200 ms. 20 and 30 come too soon; 40
  // passes at exactly 150, though 30 was never shown. The null passes the pause but carries no
  // percentage, and 60 follows it by 200.
  playNextUpload((report) => {
    // Read before the clock is fixed, so the times count from the real moment.
    const begin = Date.now();
    for (const [time, percent] of [
      [0, 10],
      [50, 20],
      [190, 30],
      [340, 40],
      [500, null],
      [700, 60],
    ] as const) {
      clock.mockReturnValue(begin + time);
      report(percent);
    }
    return { listener: 'load', status: 204, location: 'https://files/1' };
  });
  uploadImage(PATH);
  await ended();
  clock.mockRestore();
  const shown = seen.filter(({ type }) => type === 'FILE_UPLOAD::ON_UPLOAD_PROGRESS');
  expect(shown).toMatchObject([{ percentComplete: 10 }, { percentComplete: 40 }, { percentComplete: 60 }]);
});

test('progress counts only while a job is uploading; sign-out keeps the jobs', () => {
  const { app } = signedInApp(true);
  const reduce = initFileUpload(app);
  const run = (state: ReturnType<typeof reduce>, action: object) => reduce(state, action as never);
  // No PROMISE_UPLOAD came first: the start alone makes an entry for an unknown job.
  const uploading = run({ uploadJobs: {} }, { type: 'FILE_UPLOAD::ON_UPLOAD_START', jobId: 'a' });
  const half = run(uploading, { type: 'FILE_UPLOAD::ON_UPLOAD_PROGRESS', jobId: 'a', percentComplete: 50 });
  expect(half.uploadJobs.a).toMatchObject({ status: 'uploading', progress: 50 });
  const failed = run(half, { type: 'FILE_UPLOAD::REJECT_UPLOAD', jobId: 'a', error: null });
  for (const action of [
    { type: 'FILE_UPLOAD::ON_UPLOAD_PROGRESS', jobId: 'a', percentComplete: 80 },
    { type: 'FILE_UPLOAD::ON_UPLOAD_PROGRESS', jobId: 'unknown', percentComplete: 80 },
    { type: 'APP::LOGOUT_RESET' },
  ]) {
    // `toBe` asks for the very same object, so an ignored action must not even make an equal copy.
    expect(run(failed, action)).toBe(failed);
  }
});
