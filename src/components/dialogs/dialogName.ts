// biome-ignore lint/style/noRestrictedImports: these belong to the dialogue, not to the page that it comes from.
import { createContext, use, useEffect } from 'react';

/** Something above draws the dialogues. */
export const HasDialogHost = createContext(false);

/** For the content of a dialogue; null outside of any. */
export const IsDialogShown = createContext<boolean | null>(null);

/** How the content of a modal tells it what it is called. */
export const DialogNaming = createContext<((name?: string) => void) | null>(null);

/** Gives the modal around the caller the name that screen readers announce. */
export function useDialogName(name?: string) {
  const setName = use(DialogNaming);
  useEffect(() => {
    setName?.(name);
    return () => setName?.(undefined);
  }, [setName, name]);
}
