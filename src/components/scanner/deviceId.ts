const MARKER = 'MAC:';

export const isDeviceId = (text: string) => /^[\da-f]{12}$/i.test(text);

function candidateIn(text: string): string {
  const marker = text.indexOf(MARKER);
  if (marker >= 0) return text.slice(marker + MARKER.length, marker + MARKER.length + 12);
  return text.includes(':') ? text.replace(/\s/g, '').split(':')[1] : text;
}

/** The device ID in the text of a device's code, its letters as they stand there. */
export function extractDeviceMacAddressFromBarcode(text: string | null | undefined): string {
  const candidate = candidateIn(text ?? '');
  if (!isDeviceId(candidate)) throw new Error('Invalid or Unsupported Barcode');
  return candidate;
}
