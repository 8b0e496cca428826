import { isBrowser } from '#/platform/os';

/** For a view that is hidden from screen readers: a browser's Tab key would still visit what it holds. */
export const outOfReach = (isHidden: boolean) => (isBrowser() && isHidden ? { inert: true } : null);
