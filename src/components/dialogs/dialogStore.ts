// The dialogues that are open, the last one shown on top. Nothing here draws, so slices may ask, too.
import type { ReactNode } from 'react';

export interface DialogLook {
  content: ReactNode;
  /** Stays above all dialogues. */
  isAlert: boolean;
  animation: 'none' | 'slide' | 'fade';
  testID?: string;
  goBack(): void;
  leave(): void;
}

export interface Dialog extends DialogLook {
  id: string;
  /** Behind: its page is covered by another one. Leaving: it takes no taps any more, and ends by itself. */
  state: 'shown' | 'behind' | 'leaving';
}

/** How long a dialogue takes to come or go, in milliseconds. */
export const DIALOG_MOTION = 250;

let dialogs: readonly Dialog[] = [];
let line: readonly string[] = [];
/** Whose turn it is among those that nobody asked for. */
let turn: string | undefined;
const listeners = new Set<() => void>();

const coversPages = ({ state }: Dialog) => state === 'shown';

function change(next: readonly Dialog[], waiting = line) {
  dialogs = next;
  line = waiting;
  if (turn !== undefined && !line.includes(turn)) turn = undefined;
  if (turn === undefined && !dialogs.some(coversPages)) turn = line[0];
  for (const listener of [...listeners]) listener();
}

export const watchDialogs = (listener: () => void) => {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
};

export const openDialogs = () => dialogs;

/** Whether a dialogue lies over the pages. */
export const isDialogOpen = () => dialogs.some(coversPages);

export function removeDialog(id: string) {
  if (dialogs.some((each) => each.id === id)) change(dialogs.filter((each) => each.id !== id));
}

/** Draws a dialogue anew. One that comes to be shown goes on top; one that has never been shown isn't drawn at all. */
export function drawDialog(id: string, state: 'shown' | 'behind' | 'hidden', look: DialogLook) {
  const before = dialogs.find((each) => each.id === id);
  if (state === 'hidden' && before?.state === 'shown' && look.animation !== 'none') {
    change(dialogs.map((each) => (each === before ? { ...look, id, state: 'leaving' } : each)));
    setTimeout(() => {
      if (dialogs.find((each) => each.id === id)?.state === 'leaving') removeDialog(id);
    }, DIALOG_MOTION);
    return;
  }
  if (state === 'hidden') {
    if (before?.state === 'leaving') change(dialogs.map((each) => (each === before ? { ...before, ...look } : each)));
    else removeDialog(id);
    return;
  }
  if (!before && state === 'behind') return;
  const next: Dialog = { ...look, id, state };
  if (before && before.state !== 'leaving') return change(dialogs.map((each) => (each === before ? next : each)));
  const others = dialogs.filter((each) => each !== before);
  const above = state === 'shown' ? others.filter(({ isAlert }) => isAlert && !look.isAlert) : [];
  change([...others.filter((each) => !above.includes(each)), next, ...above]);
}

/** A pop-up that nobody asked for waits until the patient is done with every other. */
export function joinLine(id: string) {
  change(dialogs, [...line, id]);
  return () =>
    change(
      dialogs,
      line.filter((other) => other !== id),
    );
}

export const hasTurn = (id: string) => turn === id;
