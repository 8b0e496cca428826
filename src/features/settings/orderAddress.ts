import type { SupplyOrderRequest } from '#/api/orderApi';
import type { AddressRecord, PatientProfile } from '#/api/parsers/profileParsers';
import { numberToDial } from '#/auth/phoneNumberFormat';
import { removeEmoji } from '#/lib/removeEmoji';
import { STATE } from '#/lib/STATE';

/** The recipient of supplies and gifts, as typed. */
export interface OrderAddress {
  name: string;
  phoneNumber: string;
  /** With the house number. */
  streetName: string;
  unit: string;
  city: string;
  state: string;
  postCode: string;
}

function stateCode(written: string) {
  const name = written.toUpperCase();
  return Object.values(STATE).includes(name) ? name : (STATE[name] ?? '');
}

const placeOf = ({ streetNumber, streetName, unit, city, state, postCode }: AddressRecord) => ({
  streetName: removeEmoji(`${streetNumber ?? ''} ${streetName ?? ''}`).trim(),
  unit: removeEmoji(unit ?? ''),
  city: removeEmoji(city ?? ''),
  state: stateCode(state ?? ''),
  postCode: removeEmoji(postCode ?? ''),
});

/** What the patient has left empty comes from the profile. The street decides for the whole place. */
export const completedAddress = (
  typed: OrderAddress,
  { firstName, lastName, phone, addressObj }: PatientProfile,
): OrderAddress => ({
  ...typed,
  name: typed.name || (firstName && lastName ? `${firstName} ${lastName}` : ''),
  phoneNumber: typed.phoneNumber || (phone?.[0]?.number ?? ''),
  ...(!typed.streetName && addressObj && placeOf(addressObj)),
});

export const orderRequestOf = (
  { name, phoneNumber, streetName, unit, city, state, postCode }: OrderAddress,
  pickup: boolean,
  pickupLocation: string,
): SupplyOrderRequest => ({
  orderPlanType: 'STRIP_LENS_100',
  pickup,
  pickupLocation,
  phone: { countryCode: '1', number: numberToDial(phoneNumber), type: 'MOBILE' },
  // The house number travels in the street line, but the back end wants something in its place.
  shipTo: { name, address: { streetName, streetNumber: ' ', unit, city, state, country: 'US', postCode } },
});
