// biome-ignore lint/style/noRestrictedImports: these belong to the dialogue, not to the page that it comes from.
import { createContext, type Dispatch, type SetStateAction } from 'react';

/** For the content of a dialogue; null outside of any. */
export const IsDialogShown = createContext<boolean | null>(null);

/** Its words name the dialogue, and screen readers begin there. */
export interface DialogHeading {
  element: unknown;
  words: string;
}

/** Where the first heading of a dialogue leaves itself; null outside of any. */
export const HeadingPlace = createContext<Dispatch<SetStateAction<DialogHeading | undefined>> | null>(null);
