// biome-ignore lint/style/noRestrictedImports: a dialogue has a heading of its own.
import { createContext, type RefObject } from 'react';

/** Where the first heading of a dialogue leaves itself, so that screen readers can be led to it. */
export const HeadingPlace = createContext<RefObject<unknown> | null>(null);
