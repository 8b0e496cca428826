export interface QueryPair {
  readonly name: string;
  readonly value: string | readonly string[];
}

/** Writes every byte but letters, digits and -._~ as its code; the platform's own function leaves five more as they are. */
export const percentEncode = (value: string) =>
  encodeURIComponent(value).replace(/[!'()*]/g, (sign) => `%${sign.charCodeAt(0).toString(16).toUpperCase()}`);

/** The query of an address with its question mark, or the empty text when there is nothing to write. */
export function buildQueryString(pairs: readonly QueryPair[]): string {
  const entries = pairs.flatMap(({ name, value }) =>
    [value].flat().map((text) => `${percentEncode(name)}=${percentEncode(text)}`),
  );
  return entries.length ? `?${entries.join('&')}` : '';
}
