import type { SupplyOrderRequest } from '#/api/orderApi';

const NOT_IN_NAME = /[`~!@#$%^*[\]{}\\|;:"<>?]/;
const NOT_IN_STREET = /[`~!$%^[\]{}\\|"<>?]/;
const CITY = /^[A-Za-z0-9 -,.;/-]+$/;
const ZIP_CODE = /^[A-Za-z0-9-]{1,10}$/;

/** The first thing that the shipper would refuse, as a key for the translator; null for a good order. */
export function validateOrderRequest({ pickup, phone, shipTo }: SupplyOrderRequest): string | null {
  if (NOT_IN_NAME.test(shipTo.name)) return 'Please input valid name';
  if (phone.number.length !== 10) return 'Please input valid phone number';
  if (pickup) return null;
  const { streetName, unit = '', city = '', state, postCode = '' } = shipTo.address ?? {};
  if (!streetName || NOT_IN_STREET.test(streetName)) return 'Please input valid address';
  if (NOT_IN_STREET.test(unit)) return 'Please input valid apt';
  if (!CITY.test(city)) return 'Please input valid city';
  if (!state) return 'Please input valid state';
  return ZIP_CODE.test(postCode) ? null : 'Please input valid zip code';
}
