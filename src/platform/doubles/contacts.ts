import type { AddressBookEntry, NewContact } from '../contacts';

let entries: AddressBookEntry[] = [];
let failure: Error | null = null;
let nextId = 1;

export const setAddressBook = (now: AddressBookEntry[]) => {
  entries = now;
  failure = null;
};

/** From now on no contact can be added, until the address book is set. */
export const failAddingContacts = (error: Error) => {
  failure = error;
};

export const readAddressBook = async () => [...entries];

export const addContact = async ({ company, phoneNumbers }: NewContact) => {
  if (failure) throw failure;
  entries = [...entries, { id: `new-${nextId++}`, company, numbers: phoneNumbers.map(({ number }) => number) }];
};

export const removeContact = async (id: string) => {
  entries = entries.filter((entry) => entry.id !== id);
};
