let escapeHandlers: (() => void)[] = [];

function tellOfEscape({ key }: KeyboardEvent) {
  if (key === 'Escape') escapeHandlers.at(-1)?.();
}

/** Only the last one that asked is told. */
export function onEscapeKey(handler: () => void) {
  addEventListener('keyup', tellOfEscape, true);
  escapeHandlers.push(handler);
  return () => {
    escapeHandlers = escapeHandlers.filter((other) => other !== handler);
  };
}

export function setPageLanguage(tag: string) {
  document.documentElement.lang = tag;
}

/** Dark and light, to show on every ground; inside the control, where no list cuts it off. */
const FOCUS_RING = `:is(button, [tabindex="0"][role]):focus-visible {
  outline: 2px solid #111;
  outline-offset: -2px;
  box-shadow: 0 0 0 2px #fff;
}`;

/** The navigators mark a covered page for screen readers only. */
const COVERED = '[aria-hidden="true"]';

function keepKeysOffCoveredPages(event: KeyboardEvent) {
  const focused = document.activeElement;
  if (focused instanceof HTMLElement && focused.closest(COVERED)) {
    focused.blur();
    event.stopPropagation();
  }
  if (event.key !== 'Tab') return;
  const covered = document.querySelectorAll<HTMLElement>(`${COVERED}:not([inert])`);
  for (const page of covered) page.toggleAttribute('inert', true);
  setTimeout(() => {
    for (const page of covered) page.toggleAttribute('inert', false);
  });
}

export function prepareForKeyboard() {
  document.head.appendChild(document.createElement('style')).textContent = FOCUS_RING;
  addEventListener('keydown', keepKeysOffCoveredPages, true);
}

/** Without the network, a page that is loaded anew ends in the browser's own error. */
export const canReload = () =>
  fetch(location.href, { cache: 'no-store', signal: AbortSignal.timeout(5000) }).then(
    ({ ok }) => ok,
    () => false,
  );

const LONGEST_WAIT = 1000;

/** The next frame shows. A hidden tab draws none, nor does one that is hidden meanwhile. */
export const whenDrawn = () =>
  new Promise<void>((resolve) => {
    requestAnimationFrame(() => setTimeout(resolve));
    setTimeout(resolve, document.hidden ? 0 : LONGEST_WAIT);
  });

/** Safari doesn't tell when it is idle. */
export const whenIdle = () =>
  new Promise<void>((resolve) => {
    if (typeof requestIdleCallback === 'function') requestIdleCallback(() => resolve(), { timeout: LONGEST_WAIT });
    else setTimeout(resolve, 100);
  });

/** A phone's camera reads codes by itself. */
export const fetchCodeReader = () => import('jsqr');
