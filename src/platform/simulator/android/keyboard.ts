// Android's keyboard and its three buttons, drawn over the lower part of the window.
import type { KeyboardEvent, KeyboardWatcher } from '../../keyboard';
import { isAndroidChosen } from './phone';

const BUTTONS = 48;
const TALLEST = 320;
/** Like the phone's, the insets are those of a view that ends above the keyboard, once that is up. */
const insetOf = (bottom: number) =>
  `body > [style*="safe-area-inset-bottom"] { padding-bottom: ${bottom}px !important; }`;

const watchers = new Set<KeyboardWatcher>();
const cover = document.createElement('div');
const insets = document.createElement('style');
/** 0 while it is down. */
let height = 0;

const TYPED_INTO = 'textarea, input:not([type=checkbox], [type=radio], [type=range], [type=file], [readonly])';
const isField = (element: Element | null) => Boolean(element?.matches(TYPED_INTO));

function draw(keyboard: number) {
  height = keyboard;
  cover.style.height = `${height + BUTTONS}px`;
  insets.textContent = insetOf(height > 0 ? 0 : BUTTONS);
}

function show() {
  const wanted = Math.round(Math.min(TALLEST, innerHeight / 2));
  if (height === wanted) return;
  draw(wanted);
  const endCoordinates = { screenX: 0, screenY: innerHeight - height - BUTTONS, width: innerWidth, height };
  const event: KeyboardEvent = { duration: 0, easing: 'keyboard', endCoordinates };
  for (const watcher of watchers) watcher.didShow(event);
}

function hide() {
  if (height === 0) return false;
  draw(0);
  for (const watcher of watchers) watcher.didHide();
  return true;
}

function putUp() {
  cover.ariaHidden = 'true';
  cover.dataset.testid = 'android-keyboard';
  cover.style.cssText = 'position:fixed;z-index:99998;left:0;right:0;bottom:0;background:#455a64b0';
  // A tap on a key leaves the focus where it is.
  cover.addEventListener('pointerdown', (event) => event.preventDefault());
  cover.addEventListener('mousedown', (event) => event.preventDefault());
  draw(0);
  document.head.append(insets);
  document.body.append(cover);
  for (const sign of ['focusin', 'click', 'resize']) {
    addEventListener(sign, ({ target }) => {
      if (sign === 'resize' ? height > 0 : isField(target as Element)) show();
    });
  }
  // What is touched stays under the finger, as on a phone.
  let isTouched = false;
  addEventListener('pointerdown', () => (isTouched = true), true);
  for (const end of ['pointerup', 'pointercancel']) addEventListener(end, () => (isTouched = false), true);
  // A field that is taken away says nothing.
  setInterval(() => isTouched || isField(document.activeElement) || hide(), 50);
}

/** The back key puts the keyboard away, and the app doesn't hear of it. */
export const keyboardTakesBackKey = hide;

export function watchKeyboard(watcher: KeyboardWatcher) {
  if (!isAndroidChosen()) return () => {};
  if (!cover.isConnected) putUp();
  watchers.add(watcher);
  return () => {
    watchers.delete(watcher);
  };
}
