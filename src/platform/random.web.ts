export const getRandomBytes = (count: number) => crypto.getRandomValues(new Uint8Array(count));

export const randomUUID = () => crypto.randomUUID();
