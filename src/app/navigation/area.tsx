import { type FC, useEffect, useSyncExternalStore } from 'react';
import { StyleSheet } from 'react-native';
import { EmptyState } from '#/components/layout/EmptyState';
import { Spinner } from '#/components/loading/Spinner';
import { Colors } from '#/components/theme/theme';
import { t } from '#/i18n/translator';
import { untilLoaded } from '#/lib/untilLoaded';
import { goBack } from '#/navigation/navService';

type Choice<Pages> = <P extends object>(pick: (pages: Pages) => FC<P>) => () => FC<P>;

/** Screens that are loaded together, when the first of them is needed. */
export interface Area<Pages> {
  screen: Choice<Pages>;
  /** A part of a header: it is left out while its screen is waited for. */
  part: Choice<Pages>;
  /** Settles when the area is there, however many tries that takes. */
  fetch(): Promise<void>;
}

/** On a phone all code is at hand, and only runs late. */
export function builtInArea<Pages>(load: () => Pages): Area<Pages> {
  const screen: Choice<Pages> = (pick) => () => pick(load());
  return { screen, part: screen, fetch: async () => void load() };
}

const OnItsWay = ({ hasFailed }: { hasFailed: boolean }) =>
  hasFailed ? (
    <EmptyState
      style={styles.page}
      title={t('No Internet Connection')}
      text={t('Please connect to the internet and try again')}
      button={{ label: t('Go Back'), onPress: () => goBack() }}
    />
  ) : (
    <EmptyState style={styles.page} picture={<Spinner size="large" />} />
  );

/** In a browser an area is a file of its own. A screen that is opened without it appears as soon as it has come. */
export function fetchedArea<Pages>(load: () => Promise<Pages>): Area<Pages> {
  let state: { pages?: Pages; hasFailed: boolean } = { hasFailed: false };
  let fetching: Promise<void> | undefined;
  const listeners = new Set<() => void>();

  function change(next: typeof state) {
    state = next;
    for (const listener of listeners) listener();
  }

  function subscribe(listener: () => void) {
    listeners.add(listener);
    return () => listeners.delete(listener);
  }

  function fetch() {
    fetching ??= untilLoaded(load, () => change({ hasFailed: true })).then((pages) =>
      change({ pages, hasFailed: false }),
    );
    return fetching;
  }

  const waitingWith =
    (Waiting?: typeof OnItsWay): Choice<Pages> =>
    <P extends object>(pick: (pages: Pages) => FC<P>) => {
      // biome-ignore lint/correctness/noComponentHookFactories: made once, with the route table.
      function Late(props: P) {
        const { pages, hasFailed } = useSyncExternalStore(subscribe, () => state);
        useEffect(() => void fetch(), []);
        if (!pages) return Waiting ? <Waiting hasFailed={hasFailed} /> : null;
        const Page = pick(pages);
        return <Page {...props} />;
      }
      // Always the same component: another one would begin the screen anew.
      return () => Late;
    };

  return { screen: waitingWith(OnItsWay), part: waitingWith(), fetch };
}

const styles = StyleSheet.create({ page: { backgroundColor: Colors.background } });
