import { extractDeviceMacAddressFromBarcode } from './deviceId';

test.each([
  ['MAC:A1B2C3D4E5F6', 'A1B2C3D4E5F6'],
  ['XYZ MAC:A1B2C3D4E5F6 REV2', 'A1B2C3D4E5F6'],
  ['mac:a1b2c3d4e5f6', 'a1b2c3d4e5f6'],
  ['ID : A1B2 C3D4\tE5F6', 'A1B2C3D4E5F6'],
  ['DEV:A1B2C3D4E5F6:01', 'A1B2C3D4E5F6'],
  ['abcdef012345', 'abcdef012345'],
])('%j holds the ID %s', (text, id) => expect(extractDeviceMacAddressFromBarcode(text)).toBe(id));

test.each([
  'MAC: A1B2C3D4E5F6',
  'MAC:A1B2C3',
  'A1:B2:C3:D4:E5:F6',
  'X:A1B2C3D4E5F6FF',
  'A1B2C3D4E5FG',
  'A1B2C3D4E5F6\n',
  '',
  undefined,
])('%j holds none', (text) => {
  expect(() => extractDeviceMacAddressFromBarcode(text)).toThrow('Invalid or Unsupported Barcode');
});
