import { isAndroid } from '#/platform/os';
import { downloadPicture, findPicture } from '#/platform/pictureCache';
import { setLogoPath } from '#/platform/splashScreen';

/** The last step of the address's path is the file's name. */
const fileNameOf = (url: string) => (url.split(/[?#]/)[0].split('/').pop() ?? '').replaceAll('%', '');

/** Keeps the clinic's logo on the phone, for the splash screen of the next starts. */
export async function LogoDownload(url: string): Promise<void> {
  const file = fileNameOf(url);
  if (/^\.*$/.test(file)) return;
  try {
    const path = (await findPicture(file)) ?? (await downloadPicture(url, file)).path;
    if (path) setLogoPath(isAndroid() ? `file:${path}` : path);
  } catch (error) {
    console.log('logo', error);
  }
}
