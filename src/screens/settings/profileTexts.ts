import type { AddressRecord, PatientProfile } from '#/api/parsers/profileParsers';
import { groupDigits } from '#/auth/phoneNumberFormat';

/** A number of ten characters is one of the United States; any other shows as it is stored. */
export function phoneText(phone: PatientProfile['phone']) {
  const number = phone?.[0]?.number;
  return number?.length === 10 ? groupDigits(number) : number;
}

const lineOf = ({ streetName, city, postCode }: AddressRecord) =>
  [streetName, city, postCode].map((part) => part ?? '').join(' ');

/** The first address in one line. */
export function addressText(address: PatientProfile['address']) {
  if (typeof address === 'string') return address;
  const first = Array.isArray(address) ? address[0] : address;
  return first ? lineOf(first) : null;
}
