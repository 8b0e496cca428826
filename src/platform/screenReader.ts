import { AccessibilityInfo, Keyboard, type View } from 'react-native';

type Target = Parameters<typeof AccessibilityInfo.sendAccessibilityEvent>[0];

/** The control that was pressed last: what it has opened leads back to it. */
let lastPressed: unknown;

export const rememberPressed = (control: unknown) => {
  lastPressed = control;
};

const moveTo = (target: unknown) => {
  if (target) AccessibilityInfo.sendAccessibilityEvent(target as Target, 'focus');
};

/** Leads screen readers to what has come up, and gives the way back. The page's keyboard goes first. */
export function leadInto(view: View | null, heading: unknown) {
  const opener = lastPressed;
  Keyboard.dismiss();
  moveTo(heading ?? view);
  return () => moveTo(opener);
}
