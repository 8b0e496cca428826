import { STORE_LOOKUP_URL } from './environments';

export interface StoreVersion {
  /** The store holds a newer version than the installed one. */
  isNeeded: boolean;
  storeUrl?: string;
}

/** Compares "1.9.0" with "1.10.0" by their numbers. */
function isNewer(version: string, than: string) {
  const [own, other] = [version, than].map((text) => text.split('.').map(Number));
  const difference = own.map((part, index) => part - (other[index] || 0)).find((each) => each !== 0);
  return (difference ?? 0) > 0;
}

/** Asks the store for the app's listing. Rejects when the build knows of no such service, or it doesn't tell. */
export async function checkStoreVersion(installed: string): Promise<StoreVersion> {
  if (!STORE_LOOKUP_URL) throw new Error('No store to ask');
  const answer = await fetch(STORE_LOOKUP_URL);
  const { results }: { results: { version: string; trackViewUrl?: string }[] } = await answer.json();
  const [{ version, trackViewUrl }] = results;
  return { isNeeded: isNewer(version, installed), storeUrl: trackViewUrl };
}
