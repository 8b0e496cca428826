import { reshapePicture } from './pictures';

/** What the phone has kept of the picture that it calls saved. */
let mockKept: number[] | undefined;

jest.mock('./files', () => ({
  readAsBase64: async () => Buffer.from(mockKept!).toString('base64'),
  deleteFile: async () => {
    mockKept = undefined;
  },
}));
jest.mock('expo-image-picker', () => ({}));
jest.mock('expo-image-manipulator', () => {
  const picture = { width: 300, height: 400, release() {}, saveAsync: async () => ({ uri: 'file:///caches/a.jpg' }) };
  const editor = { crop: () => editor, resize: () => editor, release() {}, renderAsync: async () => picture };
  return { SaveFormat: {}, ImageManipulator: { manipulate: () => editor } };
});

test.each([
  ['whole', [0xff, 0xd8, 1, 2, 3, 0xff, 0xd9], true],
  ['cut short', [0xff, 0xd8, 1, 2], false],
  ['empty', [], false],
])('a picture that a full phone has left %s', async (_, kept, isTaken) => {
  mockKept = kept;
  const photo = { uri: 'file:///taken.jpg', width: 300, height: 400 };
  const reshaped = await reshapePicture(photo, { within: { width: 9, height: 9 } }).catch(() => null);
  expect(reshaped !== null).toBe(isTaken);
  expect(mockKept !== undefined).toBe(isTaken);
});
