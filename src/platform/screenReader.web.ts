import type { View } from 'react-native';

/** A browser knows what has the focus. */
export const rememberPressed = (_control: unknown) => {};

const HEADING = 'h1, h2, h3, h4, h5, h6, [role="heading"]';

/** Moves the focus to the heading of what has come up, unless something in it has the focus, and gives the way back. */
export function leadInto(view: View | null, _heading: unknown) {
  const root = view as unknown as HTMLElement | null;
  const before = document.activeElement;
  if (!root || root.contains(before)) return () => {};
  const target = root.querySelector<HTMLElement>(HEADING) ?? root;
  target.tabIndex = -1;
  target.style.outline = 'none';
  target.focus({ preventScroll: true });
  return () => {
    if (before instanceof HTMLElement && before.isConnected) before.focus({ preventScroll: true });
  };
}
