import { AccessibilityInfo, Keyboard, TextInput, type View } from 'react-native';

type Target = Parameters<typeof AccessibilityInfo.sendAccessibilityEvent>[0];

/** A page has slid in by then, in milliseconds, and its heading has been begun. */
const AT_REST = 500;
const HEADING_BEGUN = 700;

/** Where the patient is: at the control that was pressed last, or at the heading of what has come up. */
let place: () => unknown = () => undefined;
const headings = new Map<string, unknown>();
/** Set while a page slides in. */
let arrival: ReturnType<typeof setTimeout> | undefined;

export const rememberPressed = (control: unknown) => {
  place = () => control;
};

/** The first heading of a page is where screen readers begin. Gives what lets go of that place. */
export function offerHeading(page: string, heading: unknown) {
  if (headings.has(page)) return undefined;
  headings.set(page, heading);
  return () => void headings.delete(page);
}

const moveTo = (target: unknown) => {
  if (target) AccessibilityInfo.sendAccessibilityEvent(target as Target, 'focus');
};

/** Gives the way back to where the patient is, from what is just coming up. */
export function wayBackFrom(_view: View | null) {
  const opener = place;
  return () => {
    if (arrival) return;
    place = opener;
    moveTo(place());
  };
}

/** Leads screen readers to what has come up. The page's keyboard goes first. */
export function leadInto(view: View | null, heading: unknown) {
  clearTimeout(arrival);
  arrival = undefined;
  Keyboard.dismiss();
  place = () => heading ?? view;
  moveTo(place());
}

/** A phone doesn't tell. It finds a place by itself when the one on the way back has gone. */
export const isLedInto = (_view: View | null) => true;

function arriveAt(next: typeof place) {
  place = next;
  clearTimeout(arrival);
  arrival = setTimeout(() => {
    arrival = undefined;
    // A page may put the focus into a field itself.
    if (!TextInput.State.currentlyFocusedInput()) moveTo(next());
  }, AT_REST);
}

/** Leads screen readers to the heading of a new page, and gives the way back to what has opened it. */
export function leadIntoPage(page: string) {
  const opener = place;
  arriveAt(() => headings.get(page));
  return () => arriveAt(opener);
}

/** Has the words said as soon as the page's heading is. Gives what takes that back. */
export function announce(words: string) {
  const timer = setTimeout(
    () => AccessibilityInfo.announceForAccessibilityWithOptions(words, { queue: true }),
    HEADING_BEGUN,
  );
  return () => clearTimeout(timer);
}
