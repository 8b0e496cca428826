import { settled } from '#/testing/localBackend';
import { putFile } from './doubles/files';
import { uploadForm } from './upload';

/** Stands in for the phone's request: the test plays what happens to it. */
class FakeRequest {
  static last: FakeRequest;
  upload: { onprogress?(event: object): void } = {};
  status = 204;
  form?: FormData;
  sent: string[] = [];
  onload?(): void;
  onerror?(): void;
  ontimeout?(): void;
  onabort?(): void;
  constructor() {
    FakeRequest.last = this;
  }
  open(method: string, url: string) {
    this.sent = [method, url];
  }
  send(form: FormData) {
    this.form = form;
  }
  abort() {
    this.onabort?.();
  }
  getResponseHeader = (name: string) => (name === 'Location' ? 'https://files/1' : null);
}

async function begin() {
  globalThis.XMLHttpRequest = FakeRequest as never;
  putFile('file:///a.png', new Uint8Array([1, 2, 3]));
  const progress: (number | null)[] = [];
  const controller = new AbortController();
  const outcome = uploadForm({
    url: 'https://storage',
    fields: { key: 'k', 'Content-Type': 'image/png' },
    path: 'file:///a.png',
    mimeType: 'image/png',
    onProgress: (percent) => progress.push(percent),
    signal: controller.signal,
  });
  await settled();
  return { request: FakeRequest.last, outcome, progress, end: () => controller.abort() };
}

test('the form holds the fields in their order and the file last', async () => {
  const { request, outcome, progress } = await begin();
  expect(request.sent).toEqual(['POST', 'https://storage']);
  expect([...(request.form as FormData).keys()]).toEqual(['key', 'Content-Type', 'file']);
  request.upload.onprogress?.({ lengthComputable: true, loaded: 30, total: 120 });
  request.upload.onprogress?.({ lengthComputable: false, loaded: 60, total: 0 });
  expect(progress).toEqual([25, null]);
  request.onload?.();
  expect(await outcome).toEqual({ listener: 'load', status: 204, location: 'https://files/1' });
});

test.each(['error', 'timeout', 'abort'] as const)('%s is told apart', async (listener) => {
  const { request, outcome } = await begin();
  request[`on${listener}`]?.();
  expect(await outcome).toEqual({ listener });
});

test('an upload that nobody waits for any longer ends', async () => {
  const { outcome, end } = await begin();
  end();
  expect(await outcome).toEqual({ listener: 'abort' });
});
