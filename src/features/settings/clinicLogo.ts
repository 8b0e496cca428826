import { keptPath } from '#/platform/filePaths';
import { addressOf, downloadFile, fileSize } from '#/platform/files';
import { isAndroid } from '#/platform/os';
import { canShowClinic, nextLogo } from '#/platform/splashScreen';

/** The last step of the address's path is the file's name. */
const fileNameOf = (url: string) => (url.split(/[?#]/)[0].split('/').pop() ?? '').replaceAll('%', '');

/** Keeps the clinic's logo on the phone, for the splash screen of the next starts. */
export async function LogoDownload(url: string): Promise<void> {
  const name = fileNameOf(url);
  if (!canShowClinic() || /^\.*$/.test(name)) return;
  // The patient may leave before it is here.
  const showLogo = nextLogo();
  const file = keptPath(`halvora/${name}`);
  try {
    if ((await fileSize(file)) === 0 && !(await downloadFile(url, file)).path) return;
    const path = decodeURIComponent(await addressOf(file)).replace(/^file:\/\//, '');
    showLogo(isAndroid() ? `file:${path}` : path);
  } catch (error) {
    console.log('logo', error);
  }
}
