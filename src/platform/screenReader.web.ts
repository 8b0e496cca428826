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

/** Moves the focus to the heading of what has come up, unless the patient types in it, and gives the way back. */
export function leadInto(view: View | null, _heading: unknown) {
  const root = view as unknown as HTMLElement;
  const before = document.activeElement;
  const openers = [before, pressed].filter((each) => !root.contains(each as Element | null));
  if (!root.contains(before) || !before?.matches('input, textarea')) {
    beginAt(root.querySelector<HTMLElement>(HEADING) ?? root);
  }
  return () => returnTo(openers);
}

const isOfPage = (element: unknown): element is HTMLElement => isInFront(element) && !element.closest('[aria-modal]');

/** What covers the page, such as a dialogue that makes room for it, may take some frames to go. */
function beginPage(frames = 30) {
  // The page may have put the focus into a field itself.
  if (isOfPage(document.activeElement)) return;
  const heading = [...document.querySelectorAll(HEADING)].find(isOfPage);
  if (heading) beginAt(heading);
  else if (frames > 0) requestAnimationFrame(() => beginPage(frames - 1));
}

/** Does so for a page that covers all others. */
export function leadIntoPage(_page: string) {
  const openers = [pressed, document.activeElement];
  beginPage();
  return () => returnTo(openers);
}
