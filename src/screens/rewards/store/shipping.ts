import type { RedeemDetails } from '#/api/records/rewardRecords';
import { numberToDial, shownPhoneNumber } from '#/auth/phoneNumberFormat';
import type { OrderAddress } from '#/features/settings/orderAddress';

export const isComplete = ({ name, phoneNumber, streetName, city, state, postCode }: OrderAddress) =>
  [name, phoneNumber, streetName, city, state, postCode].every(Boolean);

/** The house number is part of the street's name. */
export const shippingAddressOf = ({ name, phoneNumber, streetName, unit, city, state, postCode }: OrderAddress) => ({
  fullName: name,
  phone: { countryCode: '1', number: numberToDial(phoneNumber), type: 'MOBILE' },
  address: { streetName, unit, city, state, postCode, country: 'US', streetNumber: '' },
});

/** Where the back end says that a gift went. */
export const shippedTo = (info?: Partial<RedeemDetails['shippingInfo']> | null): Partial<OrderAddress> => ({
  ...info?.address,
  name: info?.fullName,
  phoneNumber: info?.phone?.number,
});

/** What stands under the name, without empty lines. */
export const addressLines = ({ phoneNumber, streetName, unit, city, state, postCode }: Partial<OrderAddress>) =>
  [
    shownPhoneNumber(phoneNumber ?? ''),
    `${streetName ?? ''}${unit ? ` #${unit}` : ''}`,
    `${city ? `${city}, ` : ''}${state ? `${state} ` : ''}${postCode ?? ''}`,
  ].filter(Boolean);
