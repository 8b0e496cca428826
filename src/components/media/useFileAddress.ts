import { useEffect, useEffectEvent, useState } from 'react';
import { isWebAddress } from '#/platform/filePaths';
import { addressOf } from '#/platform/files';

export interface Outcome<T> {
  value?: T;
  error?: Error;
}

/** What `find` answers for the source. Empty while it is asked; an answer for an earlier source is dropped. */
export function useFound<T>(source: string, find: (source: string) => Promise<T>): Outcome<T> {
  const [found, setFound] = useState<Outcome<T> & { source: string }>();
  const ask = useEffectEvent(find);
  useEffect(() => {
    let wanted = true;
    ask(source).then(
      (value) => wanted && setFound({ source, value }),
      (error) => wanted && setFound({ source, error }),
    );
    return () => {
      wanted = false;
    };
  }, [source]);
  return found?.source === source ? found : {};
}

/** The address under which a picture view or a player finds a file. An address of the web is its own. */
export function useFileAddress(source: string): { address?: string; error?: Error } {
  const { value, error } = useFound(source, async (path) => (isWebAddress(path) ? path : addressOf(path)));
  return { address: isWebAddress(source) ? source : value, error };
}
