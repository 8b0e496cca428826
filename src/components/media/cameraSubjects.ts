import { track, trackWithProperties } from '#/analytics/client';
import { CAMERA_FOLDER } from '#/platform/filePaths';
import { deleteFile, moveFile } from '#/platform/files';
import type { Photo, PictureWish, Size } from '#/platform/pictureShape';
import { reshapePicture } from '#/platform/pictures';
import { uuidV4 } from '#/platform/uuid';

/** A picture for the chat is taken like that of a meal. */
export type CameraSubject = 'meal' | 'avatar' | 'insuranceCard';

interface SubjectRules {
  /** What usage events call it. */
  type?: string;
  /** Of the capture, from 0 to 1. */
  quality: number;
  /** The largest picture from the camera. */
  taken: Size;
  picked: PictureWish;
}

const SQUARE = { width: 600, height: 600 };

export const SUBJECTS: Record<CameraSubject, SubjectRules> = {
  meal: { quality: 0.4, taken: SQUARE, picked: { within: SQUARE } },
  avatar: { type: 'Avatar', quality: 0.6, taken: SQUARE, picked: { within: SQUARE } },
  insuranceCard: {
    type: 'InsuranceCard',
    quality: 0.6,
    taken: { width: 1000, height: 1600 },
    picked: { within: { width: 600, height: 960 }, portrait: true },
  },
};

/** The size of the live picture in this window, and of the preview that follows it. */
export function frameOf(subject: CameraSubject, { width, height }: Size): Size {
  if (subject === 'insuranceCard') {
    const long = Math.min(1.28 * width, height - 240);
    return { width: long / 1.6, height: long };
  }
  const side = width > height ? height - (subject === 'meal' ? 200 : 140) : width;
  return { width: side, height: side };
}

export function trackFor(subject: CameraSubject, event: string) {
  const { type } = SUBJECTS[subject];
  if (type) trackWithProperties(event, { type });
  else track(event);
}

/**
 * Gives the picture its size and moves it from the caches, which may be emptied before it is sent, to the camera's
 * folder. Where either step fails, the picture goes on without it.
 */
export async function keepPhoto(original: Photo, wish: PictureWish): Promise<Photo> {
  const photo = await reshapePicture(original, wish).catch(() => original);
  const uri = `${CAMERA_FOLDER}${uuidV4()}${/\.(png|gif|webp|heic)$/i.exec(photo.uri)?.[0] ?? '.jpg'}`;
  try {
    await moveFile(photo.uri, uri);
  } catch (error) {
    console.log('keepPhoto', error);
    return photo;
  }
  if (photo !== original) deleteFile(original.uri).catch(() => {});
  return { uri, width: photo.width, height: photo.height };
}
