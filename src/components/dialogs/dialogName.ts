import { createContext, use, useEffect } from 'react';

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
