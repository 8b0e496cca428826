import { Contact, ContactField } from 'expo-contacts';

export interface NewContact {
  company: string;
  familyName: string;
  givenName: string;
  middleName: string;
  phoneNumbers: { label: string; number: string }[];
}

export interface AddressBookEntry {
  id: string;
  name: string | null;
  company: string | null;
  numbers: string[];
}

export async function readAddressBook(): Promise<AddressBookEntry[]> {
  const entries = await Contact.getAllDetails([
    ContactField.FULL_NAME,
    ContactField.COMPANY,
    ContactField.PHONES,
  ] as const);
  return entries.map(({ id, fullName, company, phones }) => ({
    id,
    name: fullName ?? null,
    company: company ?? null,
    numbers: (phones ?? []).map(({ number }) => number ?? ''),
  }));
}

export async function addContact({ phoneNumbers, ...names }: NewContact): Promise<void> {
  await Contact.create({ ...names, phones: phoneNumbers });
}

export const renameContact = (id: string, name: string): Promise<void> =>
  new Contact(id).patch({ prefix: '', givenName: name, middleName: '', familyName: '', suffix: '' });
