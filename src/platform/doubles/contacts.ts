import type { AddressBookEntry, NewContact } from '../contacts';

let entries: AddressBookEntry[] = [];
let failure: Error | null = null;
let nextId = 1;

export const setAddressBook = (now: AddressBookEntry[]) => {
  entries = now;
  failure = null;
};

/** From now on no contact can be added or changed, until the address book is set. */
export const failChangingContacts = (error: Error) => {
  failure = error;
};

export const readAddressBook = async () => [...entries];

/** Android joins it with those of the same name and number: they show as one, under the new id. */
export const addContact = async ({ company, givenName: name, phoneNumbers }: NewContact) => {
  if (failure) throw failure;
  const own = phoneNumbers.map(({ number }) => number);
  const joined = entries.filter((each) => each.name === name && each.numbers.some((one) => own.includes(one)));
  const numbers = [...own, ...joined.flatMap((each) => each.numbers)];
  const others = entries.filter((each) => !joined.includes(each));
  entries = [...others, { id: `new-${nextId++}`, name, company, numbers }];
};

export const renameContact = async (id: string, name: string) => {
  if (failure) throw failure;
  entries = entries.map((entry) => (entry.id === id ? { ...entry, name } : entry));
};
