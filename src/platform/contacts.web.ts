const refuse = () => Promise.reject(new Error('A browser has no address book'));

export const readAddressBook = refuse;
export const addContact = refuse;
export const renameContact = refuse;
