import { useEffect, useState } from 'react';
import { storage } from '#/platform/storage';

interface OneTimeHint {
  /** Where the phone remembers that the patient has seen it. */
  storageKey: string;
  /** The release that the hint belongs to. */
  version: string;
  /** The app's version with its build. */
  readableVersion: string;
}

/** A hint that is shown until it is tapped, once per installation. */
export function useOneTimeHint({ storageKey, version, readableVersion }: OneTimeHint) {
  const [shown, setShown] = useState(false);

  useEffect(() => {
    storage
      .getItem(storageKey)
      .then((seen) => setShown(seen !== 'true' && readableVersion.includes(version)))
      .catch((error) => console.log('Error checking tooltipShown status:', error));
  }, [storageKey, version, readableVersion]);

  const close = () =>
    storage
      .setItem(storageKey, 'true')
      .catch((error) => console.log('Error saving tooltipShown status:', error))
      // Also with full storage: a hint that stays would cover the app for good.
      .finally(() => setShown(false));

  return { shown, close };
}
