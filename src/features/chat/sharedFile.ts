import { samePatient } from '#/api/transport/openRequests';
import { SafeAlert } from '#/components/dialogs/SafeAlert';
import { t } from '#/i18n/translator';
import { untilItMayCome } from '#/navigation/readingPages';
import { cachePath, fileNameOf } from '#/platform/filePaths';
import { downloadFile, fileExists } from '#/platform/files';
import { isAndroid } from '#/platform/os';
import { requestPermission } from '#/platform/permissions';
import { saveToAlbum, saveToDownloads, shareFile } from '#/platform/sharing';
import { app } from './state';

/** The file that the viewer shows. */
export interface ShownFile {
  fileKey: string;
  /** The copy on the phone, and the signed link, as far as they are known. */
  path?: string;
  link?: string;
}

const TYPES = new Map([
  ['pdf', 'application/pdf'],
  ['jpg', 'image/jpeg'],
  ['jpeg', 'image/jpeg'],
  ['png', 'image/png'],
]);

function describe(fileKey: string) {
  const [name, ...endings] = fileNameOf(fileKey).split('.');
  const extension = endings.at(-1);
  const stem = fileKey ? name : `orlix_${Date.now() + Math.floor(new Date().getSeconds() / 2)}`;
  const fileName = extension ? `${stem}.${extension}` : stem;
  return { fileName, type: TYPES.get(extension ?? '') ?? 'application/octet-stream' };
}

/** What is shared and saved is always a file of the phone, never the link. */
async function localCopy({ path, link }: ShownFile, fileName: string) {
  if (path && (await fileExists(path))) return { copy: path, wasHeld: true };
  const download = link ? await downloadFile(link, cachePath(`Downloads/${fileName}`)) : null;
  if (!download?.path) throw new Error('The file is neither on the phone nor to be fetched');
  return { copy: download.path, wasHeld: false };
}

const tellSaved = (place?: string) => SafeAlert.alert(t('Success'), place ? `${t('Saved to')} ${place}` : '');

function placeOf(target = '') {
  if (target.includes('SaveToCameraRoll')) return 'Photos';
  if (target === 'download') return 'Downloads';
  return /SaveToFiles|AddToiCloudDrive/.test(target) ? 'Files' : undefined;
}

/** `onSheet` is called when the waiting is over. */
export async function shareShownFile(file: ShownFile, onSheet: () => void) {
  const { fileName, type } = describe(file.fileKey);
  const isSamePatient = samePatient();
  try {
    const { copy } = await localCopy(file, fileName).finally(onSheet);
    await untilItMayCome('shareSheet', app);
    if (!isSamePatient()) return;
    const title = t('Share xxx from Halvora app').replace('xxx', () => fileName);
    const { shared, target } = await shareFile({ path: copy, type, title, fileName });
    if (shared && !isAndroid()) tellSaved(placeOf(target));
  } catch (error) {
    console.log('share', error);
  }
}

/** Android's way; iOS saves through the share sheet. */
export async function saveShownFile(file: ShownFile) {
  const { fileName, type } = describe(file.fileKey);
  const isSamePatient = samePatient();
  try {
    if ((await requestPermission('photos')) !== 'granted') {
      return SafeAlert.alert(t('Download failed'), t('storagePermissionAndroid'));
    }
    const { copy, wasHeld } = await localCopy(file, fileName);
    if (!isSamePatient()) return;
    const toAlbum = wasHeld && type.startsWith('image/');
    await (toAlbum ? saveToAlbum : saveToDownloads)(copy, fileName, type);
    tellSaved(toAlbum ? 'Gallery' : 'Downloads');
  } catch (error) {
    console.log('download', error);
    if (isSamePatient()) SafeAlert.alert(t('Download failed'));
  }
}
