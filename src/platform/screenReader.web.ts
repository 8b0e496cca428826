import type { View } from 'react-native';

const HEADING = 'h1, h2, h3, h4, h5, h6, [role="heading"]';
const COVERED = '[aria-hidden="true"], [inert]';

/** Not every browser gives the focus to what is clicked. */
let pressed: unknown;

export const rememberPressed = (control: unknown) => {
  pressed = control;
};

/** A browser finds headings by itself. */
export const offerHeading = (_page: string, _heading: unknown) => undefined;

/** It also reads alerts by itself. */
export const announce = (_words: string) => undefined;

const isInFront = (element: unknown): element is HTMLElement =>
  element instanceof HTMLElement &&
  element !== document.body &&
  element.getClientRects().length > 0 &&
  !element.closest(COVERED);

function beginAt(target: HTMLElement) {
  target.tabIndex = -1;
  target.style.outline = 'none';
  // What has the focus and changes its words isn't read again.
  target.blur();
  target.focus({ preventScroll: true });
}

/** A page that was covered may take some frames to show, and can't have the focus before. */
function returnTo(places: unknown[], frames = 30) {
  places.find(isInFront)?.focus({ preventScroll: true });
  if (frames > 0 && !isInFront(document.activeElement)) requestAnimationFrame(() => returnTo(places, frames - 1));
}

const DIALOG = '[aria-modal]';
const openersOf = new WeakMap<Element, unknown[]>();

/** What a dialogue has opened may outlast it, and then leads back to where that one was opened. */
const withOuter = (places: unknown[]) =>
  places.flatMap((place) => {
    const dialog = place instanceof Element && place.closest(DIALOG);
    return [place, ...((dialog && openersOf.get(dialog)) || [])];
  });

/** Gives the way back to where the patient is, from what is just coming up: it may be used before it is at rest. */
export function wayBackFrom(view: View | null) {
  const root = view as unknown as HTMLElement;
  const places = [document.activeElement, pressed].filter((each) => !root.contains(each as Element | null));
  const openers = withOuter(places);
  openersOf.set(root, openers);
  return () => returnTo(openers);
}

/** Moves the focus to the heading of what has come up, unless the patient types in it. */
export function leadInto(view: View | null, _heading: unknown) {
  const root = view as unknown as HTMLElement;
  const before = document.activeElement;
  if (!root.contains(before) || !before?.matches('input, textarea')) {
    beginAt(root.querySelector<HTMLElement>(HEADING) ?? root);
  }
}

export const isLedInto = (view: View | null) => (view as unknown as HTMLElement).contains(document.activeElement);

const isOfPage = (element: unknown): element is HTMLElement => isInFront(element) && !element.closest(DIALOG);

/** What covers the page, such as a dialogue that makes room for it, may take some frames to go. */
function beginPage(frames = 30) {
  // The page may have put the focus into a field itself.
  if (isOfPage(document.activeElement)) return;
  const heading = [...document.querySelectorAll(HEADING)].find(isOfPage);
  if (heading) beginAt(heading);
  else if (frames > 0) requestAnimationFrame(() => beginPage(frames - 1));
}

/** Moves the focus to the heading of a page that covers all others, and gives the way back. */
export function leadIntoPage(_page: string) {
  const openers = withOuter([pressed, document.activeElement]);
  beginPage();
  return () => returnTo(openers);
}
