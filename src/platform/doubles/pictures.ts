import { type Photo, type PictureWish, planPicture, type Size } from '../pictureShape';
import { contentOf, putFile } from './files';

let count = 0;
let choice: Photo | null = null;
let reshapeFails = false;

/** A file for passing use, as camera, picker and resizer leave them. */
export function makePhoto(size: Size, content = new Uint8Array([0xff, 0xd8, 0xff, 0xd9])): Photo {
  count += 1;
  const uri = `file:///caches/picture-${count}.jpg`;
  putFile(uri, content);
  return { uri, ...size };
}

/** The patient will choose this picture the next time. Else she leaves the album without one. */
export const putInAlbum = (size: Size, content?: Uint8Array<ArrayBuffer>) => {
  choice = makePhoto(size, content);
};

export const failNextReshape = () => {
  reshapeFails = true;
};

export async function pickPicture() {
  const picked = choice;
  choice = null;
  return picked;
}

export async function reshapePicture(photo: Photo, wish: PictureWish): Promise<Photo> {
  const fails = reshapeFails;
  reshapeFails = false;
  if (fails) throw new Error('Out of memory');
  return makePhoto(planPicture(photo, wish).size, contentOf(photo.uri));
}
