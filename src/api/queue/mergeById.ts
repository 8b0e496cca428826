/** Unsent work from two places, each entry once: the older ones first, and of an entry in both the newer form. */
export const mergeById = <T>(older: T[], newer: T[], idOf: (entry: T) => unknown): T[] => [
  ...new Map([...older, ...newer].map((entry) => [idOf(entry), entry])).values(),
];
