// Not loaded late: in a browser that would take the network, and meals are photographed off line too.
import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import { launchImageLibraryAsync } from 'expo-image-picker';
import { deleteFile, readAsBase64 } from './files';
import { type Photo, type PictureWish, planPicture } from './pictureShape';

/** One picture of the album; null when the patient chose none. */
export async function pickPicture(): Promise<Photo | null> {
  const { assets } = await launchImageLibraryAsync({ mediaTypes: 'images', selectionLimit: 1 });
  if (!assets?.[0]?.uri) return null;
  const { uri, width, height } = assets[0];
  return { uri, width, height };
}

/** How every whole JPEG ends. */
const END = '\xff\xd9';

/** A new JPEG file for passing use, upright and without what the camera noted about place and time. */
export async function reshapePicture({ uri }: Photo, wish: PictureWish): Promise<Photo> {
  // Some pickers give the sides as they are stored, before the turn that the file asks for: only the picture knows.
  const upright = await ImageManipulator.manipulate(uri).renderAsync();
  const { turn, cut, size } = planPicture(upright, wish);

  // Every further copy of a large picture may cost a phone short of memory the app.
  const editor = ImageManipulator.manipulate(upright);
  if (turn) editor.rotate(turn);
  if (wish.cutTo) editor.crop(cut);
  const reshaped = await editor.resize(size).renderAsync();
  upright.release();
  const file = await reshaped.saveAsync({ format: SaveFormat.JPEG, compress: 0.8 });
  reshaped.release();
  editor.release();
  // On a full phone Android calls a picture saved that has lost its end, or all of it.
  const tail = atob((await readAsBase64(file.uri)).slice(-8));
  if (!tail.endsWith(END)) {
    await deleteFile(file.uri);
    throw new Error('No room for the whole picture');
  }
  return { uri: file.uri, width: file.width, height: file.height };
}
