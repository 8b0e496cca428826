import { AxeBuilder } from '@axe-core/playwright';
import type { Page } from '@playwright/test';
import type { RouteName } from '../../src/navigation/routes';
import { isCutOnPurpose, isMeant } from './meant';
import { LANGUAGE, tableOf } from './walker';

/** Runs in the page: what stands in front, and which of its texts can't be read to their end. */
function lookAtPage() {
  const isShown = (element: Element) =>
    !element.closest('[aria-hidden=true], [inert]') && element.checkVisibility({ visibilityProperty: true });
  const ownText = (element: Element) =>
    [...element.childNodes].some((node) => node.nodeType === Node.TEXT_NODE && node.textContent?.trim());
  const shown = [...document.body.querySelectorAll(':not(script, style, noscript)')].filter(isShown);
  const written = shown.filter(ownText);

  /** Past the edge of something that neither shows it nor scrolls to it. */
  function isCut(element: Element) {
    const range = document.createRange();
    range.selectNodeContents(element);
    const { left, right, top, bottom } = range.getBoundingClientRect();
    const slack = Number.parseFloat(getComputedStyle(element).fontSize) / 3;
    for (let frame: Element | null = element; frame; frame = frame.parentElement) {
      const { overflowX, overflowY } = getComputedStyle(frame);
      if (overflowX === 'visible' || frame === document.body) continue;
      const edge = frame.getBoundingClientRect();
      const isOnlySpoken = edge.height < 2;
      if (isOnlySpoken || /auto|scroll/.test(overflowX)) return false;
      if (left < edge.left - slack || right > edge.right + slack) return true;
      if (/auto|scroll/.test(overflowY)) return edge.height < 60;
      if (top < edge.top - slack || bottom > edge.bottom + slack) return true;
    }
    return false;
  }

  /** A word that goes on in the next line. */
  function breaksWord(element: Element) {
    const range = document.createRange();
    return [...element.childNodes].some(
      (node) =>
        node.nodeType === Node.TEXT_NODE &&
        [...(node.textContent ?? '').matchAll(/[\p{Script=Latin}\d]{2,}/gu)].some(({ index, 0: word }) => {
          range.setStart(node, index);
          range.setEnd(node, index + word.length);
          return range.getClientRects().length > 1;
        }),
    );
  }

  const wordsOf = (element: Element) => element.textContent?.trim() ?? '';
  const belowHeader = (element: Element) => element.getBoundingClientRect().bottom > 80;
  return {
    texts: [
      ...written.map(wordsOf),
      ...shown.flatMap((each) => each.getAttribute('aria-label') ?? each.getAttribute('placeholder') ?? []),
    ],
    hasContent: [...written, ...shown.filter((each) => each.matches('img, video, iframe, canvas, textarea'))].some(
      belowHeader,
    ),
    // A dialogue is busy while it fades.
    isLoading: shown.some((each) =>
      each.matches('[role=progressbar]:not([aria-valuenow]), [aria-modal][aria-busy="true"]'),
    ),
    places: written
      .map((each) => each.getBoundingClientRect())
      .map(({ x, y }) => Math.round(x + y))
      .join(),
    cut: written.filter(isCut).map(wordsOf),
    broken: written.filter((each) => !isCut(each) && breaksWord(each)).map(wordsOf),
  };
}

export type Sight = ReturnType<typeof lookAtPage>;

/** The page once it has slid in and loaded. One that never rests, as while it searches for a device, is taken as it is. */
export async function sightAtRest(page: Page, isAsking: () => boolean): Promise<Sight> {
  const deadline = Date.now() + 4000;
  let before: Sight | undefined;
  for (;;) {
    const sight = await page.evaluate(lookAtPage);
    const rests = sight.places === before?.places && sight.hasContent && !sight.isLoading && !isAsking();
    if (rests || Date.now() > deadline + (sight.hasContent ? 0 : 10_000)) return sight;
    before = sight;
    await page.evaluate(() => new Promise((resolve) => setTimeout(() => requestAnimationFrame(resolve), 150)));
  }
}

const [english, spoken] = [tableOf('en'), tableOf(LANGUAGE)];
const wordings = new Set([...Object.values(english), ...Object.values(spoken)]);

/** A key that no text reads like, or a name as only code writes them. Tagged controls are labelled "LA_…" on purpose. */
const isRawKey = (text: string) =>
  !wordings.has(text) && (Object.hasOwn(english, text) || /^(?!LA_)[A-Za-z\d]+(_[A-Za-z\d]+)+$/.test(text));

const UNFILLED = /\{\{|\bx{2,}(_\w+)?\b|\b(undefined|null|NaN|Invalid Date)\b|\[object /;

async function barriers(page: Page, route: RouteName) {
  // Frames hold other people's pages. The checker is loaded once, and its legacy mode spares a second tab for each run.
  const isLoaded = await page.evaluate(() => 'axe' in window);
  const axe = new AxeBuilder({ page, axeSource: isLoaded ? ';' : undefined })
    .setLegacyMode()
    .options({ iframes: false, resultTypes: ['violations'] });
  const { violations } = await axe.analyze();
  return violations
    .filter(({ impact }) => impact === 'serious' || impact === 'critical')
    .flatMap(({ id, nodes }) =>
      nodes.flatMap(({ html, any, failureSummary }) => {
        const { fgColor, bgColor, contrastRatio } = any[0]?.data ?? {};
        const colours = id === 'color-contrast' ? `${fgColor} on ${bgColor}` : undefined;
        if (colours && isMeant(route, colours)) return [];
        const element = html.replace(/ (class|style|dir)="[^"]*"/g, '').slice(0, 160);
        return `${id}: ${colours ? `${colours} (${contrastRatio})` : failureSummary?.split('\n')[1].trim()} ${element}`;
      }),
    );
}

/** Words that are fading in are pale, a dialogue that is has no role yet, and a list still grows: only what stays counts. */
async function lasting(page: Page, look: () => Promise<string[]>) {
  let found = await look();
  for (let looks = 1; looks < 3 && found.length > 0; looks += 1) {
    await sightAtRest(page, () => false);
    found = await look();
  }
  return found;
}

/**
 * Runs in the page: what an Android phone's own buttons cover and no scrolling brings up. It taps each field, too, and
 * tells what the keyboard covers, and whether it leaves room to see what is typed.
 */
async function lookForCovered() {
  const cover = document.querySelector('[data-testid=android-keyboard]');
  if (!cover) return [];
  const edge = () => cover.getBoundingClientRect().top + 4;
  const rest = async (frames: number) => {
    for (let count = 0; count < frames; count += 1) await new Promise((resolve) => requestAnimationFrame(resolve));
  };
  const inFront = (selector: string) =>
    [...document.querySelectorAll<HTMLElement>(selector)].filter(
      (each) => !each.closest('[aria-hidden=true], [inert]') && each.checkVisibility({ visibilityProperty: true }),
    );
  const nameOf = (element: Element) =>
    element.textContent?.trim() || element.ariaLabel || element.getAttribute('placeholder');

  /** A list may have grown by now, or hide its other end. */
  function isOutOfView(element: Element): boolean {
    const frame = element.parentElement;
    if (!frame) return false;
    const { overflowY } = getComputedStyle(frame);
    const isClipped = overflowY !== 'visible' && frame.getBoundingClientRect().bottom <= edge();
    const goesOn = /auto|scroll/.test(overflowY) && frame.scrollTop + frame.clientHeight < frame.scrollHeight - 1;
    return isClipped || goesOn || isOutOfView(frame);
  }
  /** Between the edges of all that cut it off. */
  function shownHeight(element: Element) {
    let { top, bottom } = element.getBoundingClientRect();
    for (let frame = element.parentElement; frame; frame = frame.parentElement) {
      if (getComputedStyle(frame).overflowY === 'visible') continue;
      const edges = frame.getBoundingClientRect();
      [top, bottom] = [Math.max(top, edges.top), Math.min(bottom, edges.bottom)];
    }
    return Math.min(bottom, edge()) - top;
  }
  const covered = () =>
    inFront('button, a, input, textarea, [role], [dir=auto]')
      .filter((element) => {
        const { top, bottom, height } = element.getBoundingClientRect();
        // What is higher is a place that holds others.
        return height < 100 && bottom > edge() && top < innerHeight && !isOutOfView(element);
      })
      .flatMap((each) => nameOf(each) || []);
  const lists = [...document.querySelectorAll('*')].filter((each) =>
    /auto|scroll/.test(getComputedStyle(each).overflowY),
  );
  async function coveredAtEnd() {
    for (const list of lists) list.scrollTop = list.scrollHeight;
    await rest(1);
    return covered();
  }

  // The arrow that shows the way down is gone at the end, and back for the next look.
  const before = lists.map(({ scrollTop }) => scrollTop);
  const found = [...covered(), ...(await coveredAtEnd())].map((name) => `covered: ${name}`);
  const typedInto =
    'textarea, input:not([type=checkbox], [type=radio], [type=range], [type=file], [readonly], :disabled)';
  for (const field of inFront(typedInto)) {
    field.focus();
    field.click();
    // The page makes room, and is then told of the phone's new edges.
    await rest(10);
    const frame = lists.findLast((each) => each !== field && each.contains(field)) ?? field;
    const room = Math.round(shownHeight(frame));
    if (room < Math.min(70, frame.scrollHeight - 4)) found.push(`only ${room} px to type in: ${nameOf(field)}`);
    if (document.activeElement !== field) found.push(`closes its keyboard: ${nameOf(field)}`);
    found.push(...(await coveredAtEnd()).map((name) => `covered while ${nameOf(field)} is typed: ${name}`));
    field.blur();
  }
  lists.forEach((list, index) => {
    list.scrollTop = before[index];
  });
  return found;
}

export const coveredOn = (page: Page) => lasting(page, () => page.evaluate(lookForCovered));

/** What others wrote may be cut, in a preview. */
async function cutWords(page: Page, route: RouteName) {
  const { cut, broken } = await page.evaluate(lookAtPage);
  const isOwn = (text: string) => wordings.has(text) && !isCutOnPurpose(route);
  return [
    ...cut.filter(isOwn).map((text) => `cut: ${text}`),
    ...broken.filter(isOwn).map((text) => `broken word: ${text}`),
  ];
}

/** What is wrong with the page in front. */
export async function findingsOn(page: Page, route: RouteName, { texts, hasContent }: Sight) {
  return [
    ...(hasContent ? [] : ['the page is empty']),
    ...texts.filter(isRawKey).map((text) => `raw key: ${text}`),
    ...texts.filter((text) => UNFILLED.test(text)).map((text) => `unfilled: ${text}`),
    ...(await lasting(page, () => cutWords(page, route))),
    ...(await lasting(page, () => barriers(page, route))),
  ];
}
