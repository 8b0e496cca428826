import { translator } from '#/i18n/translator';
import { untilLoaded } from '#/lib/untilLoaded';
import { askForTurn } from '#/platform/tabTurn';
import { allowLateParts } from './lateParts';

/** A restore that has to wait for the texts or the storage does so behind the loading screen. */
const LONGEST_BLANK = 500;

/**
 * The loading screen's fixed time counts from the restore. So the state comes first, and all that draws is run within
 * that time rather than before it.
 */
export function start(name: string) {
  allowLateParts();
  // All of these travel while the slices run.
  askForTurn();
  translator.fetchAhead();
  const arrival = untilLoaded(() => import('./latePageRoot'));

  let drawing: Promise<void> | undefined;
  const draw = () => {
    drawing ??= arrival.then(({ pageRoot }) => pageRoot().drawInPage(name));
    return drawing;
  };
  (require('./theApp') as typeof import('./theApp')).startOnce(draw);
  setTimeout(draw, LONGEST_BLANK);
}
