import { AccessibilityInfo, Keyboard, TextInput, type View } from 'react-native';

type Target = Parameters<typeof AccessibilityInfo.sendAccessibilityEvent>[0];

/** A page has slid in by then, in milliseconds, and its heading has been begun. */
const AT_REST = 500;
const HEADING_BEGUN = 700;

/** Where the patient is: at the control that was pressed last, or at the heading of a new page. */
let place: () => unknown = () => undefined;
const headings = new Map<string, unknown>();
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

/** Leads screen readers to what has come up, and gives the way back. The page's keyboard goes first. */
export function leadInto(view: View | null, heading: unknown) {
  const opener = place;
  clearTimeout(arrival);
  Keyboard.dismiss();
  moveTo(heading ?? view);
  return () => moveTo(opener());
}

function arriveAt(next: typeof place) {
  place = next;
  clearTimeout(arrival);
  // A page may put the focus into a field itself.
  arrival = setTimeout(() => TextInput.State.currentlyFocusedInput() ?? moveTo(next()), AT_REST);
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
