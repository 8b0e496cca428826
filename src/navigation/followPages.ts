import { leadIntoPage } from '#/platform/screenReader';

let open: string[] = [];
/** For each open page, by its place in the stack. */
const waysBack: (() => void)[] = [];

/** Leads screen readers and keys to the heading of a new page, and on the way back to what had opened it. */
export function followPages(pages: string[]) {
  const changed = pages.findIndex((page, place) => page !== open[place]);
  const place = changed < 0 ? pages.length : changed;
  const wayBack = waysBack[place];
  open = pages;
  waysBack.length = place;
  if (changed < 0) return wayBack?.();
  // The first page is read from its top.
  if (pages.length === 1) return;
  const wayFromHere = leadIntoPage(pages[pages.length - 1]);
  // One that was replaced leads back to where the one before it was opened.
  waysBack[place] = wayBack ?? wayFromHere;
}
