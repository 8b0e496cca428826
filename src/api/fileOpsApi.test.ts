import { putFile } from '#/platform/doubles/files';
import { signedInApp } from '#/testing/signedInApp';
import { storeFile } from '../../local-backend/domains/files';
import { downloadFile, uploadFileByCategory } from './fileManager';

const KEY = 'FILE_UPLOAD/1001/a/scan 1.png';

test('shared files and insurance cards of the GraphQL back end', async () => {
  const { api, backend } = signedInApp(false);
  storeFile(backend.services, KEY, new Uint8Array([7]).buffer, 'image/png');

  const entry = await api.fileOps.submitFileEntry({ createdAt: 5, fileInfo: { fileKey: KEY } });
  expect(await api.fileOps.fileUploadList()).toMatchObject({ files: [entry], pageInfo: { total: 1, lastPage: 1 } });
  const { link } = await api.fileOps.getSignedFileDownload(KEY, 'THUMBNAIL');
  expect(new Uint8Array(await (await fetch(link as string)).arrayBuffer())).toEqual(new Uint8Array([7]));
  expect((await fetch(String(link).replace(/signature=.*/, 'signature=1'))).status).toBe(403);

  expect(await api.fileOps.editUserAvatar(KEY)).toMatchObject({ profile: { avatar: { fileKey: KEY, link } } });

  const card = await api.fileOps.uploadInsuranceCard(KEY);
  expect(await api.fileOps.insuranceCardList()).toEqual([card]);
  await api.fileOps.removeInsuranceCard(card.id);
  expect(await api.fileOps.insuranceCardList()).toEqual([]);
});

test('what the product back end lacks is refused without a request', async () => {
  const { api } = signedInApp(true);
  globalThis.fetch = jest.fn();
  const { fileUploadList, insuranceCardList, uploadInsuranceCard, removeInsuranceCard } = api.fileOps;
  for (const call of [
    fileUploadList,
    insuranceCardList,
    () => uploadInsuranceCard('k'),
    () => removeInsuranceCard('1'),
  ]) {
    await expect(call()).rejects.toBe('Not support in HV');
  }
  expect(fetch).not.toHaveBeenCalled();
});

test('a file of the product back end comes back through its download address', async () => {
  const { app } = signedInApp(true);
  const state = app.store.getState();
  putFile('/tmp/a&b.pdf', new Uint8Array([0, 255, 10]));
  const { data } = await uploadFileByCategory(state, 'FILE_UPLOAD', '/tmp/a&b.pdf', 'application/pdf', 'a&b "1".pdf');
  const { data: download } = await downloadFile(state, data?.fileKey as string);
  const reply = await fetch(download?.url as string);
  expect(new Uint8Array(await reply.arrayBuffer())).toEqual(new Uint8Array([0, 255, 10]));
  await expect(downloadFile(state, 'nowhere')).rejects.toContain('File not found');
});
