import { PLACES_API_KEY, PLACES_URL } from '#/platform/environments';
import { withTimeout } from './transport/request';

/** One address that the place service takes the typed street for. */
export interface AddressSuggestion {
  place_id: string;
  description: string;
  structured_formatting: { main_text: string };
  /** The address in parts, from the most specific to the country. */
  terms: { value: string }[];
}

/** Street, city, state and country: with less, nothing can be shipped. */
const FEWEST_TERMS = 4;
const ZIP_CODE = /^\d{5}(-\d{4})?$/;

/** Asks another company's service, so the request carries no session. */
export function suggestAddresses(street: string): Promise<AddressSuggestion[]> {
  const query = `input=${encodeURIComponent(`${street},usa`)}&key=${encodeURIComponent(PLACES_API_KEY)}&types=address`;
  return withTimeout(async (signal) => {
    const reply = await fetch(`${PLACES_URL}/maps/api/place/autocomplete/json?${query}`, { signal });
    const { status, predictions }: { status?: string; predictions?: AddressSuggestion[] } = await reply.json();
    return status === 'OK' ? (predictions ?? []).filter(({ terms }) => terms?.length >= FEWEST_TERMS) : [];
  });
}

export interface SuggestedAddress {
  streetName: string;
  city: string;
  state: string;
  /** Not every suggestion has one. */
  postCode?: string;
}

/** The number of terms doesn't tell whether a zip code is among them: some addresses name a quarter instead. */
export function addressOf({ structured_formatting, terms }: AddressSuggestion): SuggestedAddress {
  const values = terms.slice(0, -1).map(({ value }) => value);
  const postCode = ZIP_CODE.test(values[values.length - 1]) ? values.pop() : undefined;
  const [city, state] = values.slice(-2);
  return { streetName: structured_formatting.main_text, city, state, postCode };
}
