import { track, trackWithProperties } from '#/analytics/client';
import {
  EVENT_ADD_TO_CONTACTS_ERROR,
  EVENT_ADD_TO_CONTACTS_SUCCESS,
  EVENT_UPDATE_CONTACTS_SUCCESS,
  PROPERTIES_ERROR,
} from '#/analytics/events';
import { addContact, type NewContact, readAddressBook, renameContact } from '#/platform/contacts';
import type { Thunk } from '#/store/store';
import { checkPermissions, contactsKinds, statusesOf, updatePermissionsStatus } from './permissionGate';

export interface ContactDetails {
  contactName: string;
  phone: { type?: string | null; number?: string | null };
  /** Without it nothing is added. */
  updated: boolean;
}

const COMPANY = 'Orlix';

const contactOf = ({ contactName, phone }: ContactDetails): NewContact => ({
  company: COMPANY,
  familyName: '',
  givenName: contactName,
  middleName: '',
  phoneNumbers: [{ label: 'mobile', number: phone.number ?? '' }],
});

const digitsOf = (number: string) => number.replace(/\D/g, '');

/** The entries that this app made for the number. The patient's own ones are none of its business. */
async function ownEntries(number: string) {
  const entries = await readAddressBook();
  return entries.filter(
    ({ company, numbers }) => company === COMPANY && numbers.some((each) => digitsOf(each) === digitsOf(number)),
  );
}

/** The patient may have added to an entry, and Android joins it with others of that person: only its name changes. */
async function addOrRename(details: ContactDetails) {
  const known = await ownEntries(details.phone.number ?? '');
  if (known.length === 0) await addContact(contactOf(details));
  for (const { id, name } of known) if (name !== details.contactName) await renameContact(id, details.contactName);
  track(known.length > 0 ? EVENT_UPDATE_CONTACTS_SUCCESS : EVENT_ADD_TO_CONTACTS_SUCCESS);
}

let running = false;

/** Puts the care team's number into the phone's address book, if the patient has let the app at it. */
export const addToContacts =
  (details: ContactDetails): Thunk<Promise<void>> =>
  async (dispatch) => {
    if (running) return;
    running = true;
    try {
      const answers = await checkPermissions(contactsKinds());
      const outcome = await attempt(details, Object.values(answers));
      dispatch(updatePermissionsStatus({ ...statusesOf(answers), addToContactsStatus: outcome }));
    } finally {
      running = false;
    }
  };

async function attempt(details: ContactDetails, answers: string[]) {
  try {
    if (answers.some((answer) => answer !== 'granted')) throw 'unavailable';
    await addOrRename(details);
    return 'added';
  } catch (error) {
    trackWithProperties(EVENT_ADD_TO_CONTACTS_ERROR, { [PROPERTIES_ERROR]: error });
    return 'unavailable';
  }
}
