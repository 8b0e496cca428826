import { Dimensions, Platform } from 'react-native';

export const DATE_FORMAT = 'YYYY-MM-DDTHH:mm:ss';
export const LOG_BOOK_DF = 'MM/DD/YY';
export const US_DF = 'MM/DD/YYYY';
export const US_TF = 'h:mm:ss A';

export const isNonBlankString = (value: unknown): value is string => typeof value === 'string' && value.trim() !== '';

/** Ten digits, however they are written. One with a plus is from abroad. */
export const isPhoneNumber = (text: string) => !text.includes('+') && text.replace(/\D/g, '').length === 10;

/** Two blank passwords count as different. */
export const checkPasswordsDoNotMatch = (first: string, second: string) =>
  !isNonBlankString(first) || !isNonBlankString(second) || first !== second;

const EMAIL = /^([\w-]+(?:\.[\w-]+)*)@((?:[\w-]+\.)*\w[\w-]{0,66})\.([a-z]{2,6}(?:\.[a-z]{2})?)$/i;

export const emailValidator = (text: string) => EMAIL.test(text);

/** The zeros of the Arabic, Persian, Hindi, Bengali, Burmese and full-width digits. */
const ZEROS = Array.from('٠۰०০၀０', (zero) => zero.charCodeAt(0));

/** A number pad types the digits of the phone's region, and its decimal separator. */
export const plainDigits = (text: string) =>
  text.replace(/[٫．，]/g, '.').replace(/[^ -~]/g, (sign) => {
    const zero = ZEROS.find((first) => sign.charCodeAt(0) >= first && sign.charCodeAt(0) <= first + 9);
    return zero === undefined ? sign : String(sign.charCodeAt(0) - zero);
  });

/** Keeps the digits of a whole number while it is typed. */
export function INT_VALUE(text: string) {
  const digits = text.replace(/\D/g, '');
  return digits.length > 1 && digits.startsWith('0') ? digits.slice(1) : digits;
}

/** Keeps a number with at most one decimal while it is typed; a trailing point stays. A comma counts as the point. */
export function DECIMAL_VALUE(text: string) {
  const cleaned = text
    .replace(/,/g, '.')
    .replace(/[^\d.]/g, '')
    .replace(/^\./, '')
    .replace(/\.+/g, '.');
  return /\d+(\.\d?)?/.exec(cleaned)?.[0] ?? '';
}

/** Thousands separators: 1234567 gives 1,234,567. */
export const C_VALUE = (value: number) => String(value).replace(/\d+/g, (run) => run.replace(/\B(?=(\d{3})+$)/g, ','));

export function greetingWord() {
  const hour = new Date().getHours();
  if (hour < 12) return 'Morning';
  if (hour < 18) return 'Afternoon';
  return hour < 22 ? 'Evening' : 'Night';
}

export const delay = <T>(milliseconds: number, value?: T) =>
  new Promise<T | undefined>((resolve) => setTimeout(() => resolve(value), milliseconds));

export function deepFreeze<T extends object>(record: T): T {
  Object.freeze(record);
  for (const key of Reflect.ownKeys(record)) {
    const member = (record as Record<PropertyKey, unknown>)[key];
    if (typeof member === 'object' && member !== null && !Object.isFrozen(member)) deepFreeze(member);
  }
  return record;
}

export const getDeviceTypeFromDeviceModel = (model: string) => model.slice(0, 2).toUpperCase();

export function isIphoneX() {
  const { width, height } = Dimensions.get('window');
  return Platform.OS === 'ios' && !Platform.isPad && !Platform.isTV && (width === 812 || height === 812);
}

/** "ORAL TABLET" gives "Oral Tablet". */
export const titleCase = (text: string) => text.toLowerCase().replace(/(^| )\S/g, (start) => start.toUpperCase());
