import type { PictureDownload } from '../pictureCache';

const copies = new Map<string, string>();

interface WaitingDownload {
  address: string;
  file: string;
  answer(status: number): void;
  breakOff(): void;
}

/** The downloads that run, the oldest first. Tests end them. */
export const runningDownloads: WaitingDownload[] = [];

export const resetPictures = () => {
  copies.clear();
  runningDownloads.length = 0;
};

export const findPicture = async (file: string) => copies.get(file) ?? null;

export const downloadPicture = (address: string, file: string) =>
  new Promise<PictureDownload>((resolve, reject) => {
    const leave = () => runningDownloads.splice(runningDownloads.indexOf(download), 1);
    const download: WaitingDownload = {
      address,
      file,
      answer(statusCode) {
        leave();
        const path = statusCode === 200 ? `/pictures/${file}` : null;
        if (path) copies.set(file, path);
        resolve({ statusCode, bytesWritten: 10, path });
      },
      breakOff() {
        leave();
        reject(new Error('The connection was lost'));
      },
    };
    runningDownloads.push(download);
  });
