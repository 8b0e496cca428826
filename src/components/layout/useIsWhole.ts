import { useDeferredValue } from 'react';

/**
 * False while a page opens, true as soon as it shows. A long page then draws what lies below a phone's screen, in steps
 * that give way to touches, and loads what can wait. Nothing that a patient must not miss may depend on it.
 */
export const useIsWhole = () => useDeferredValue(true, false);
