import type { AppStateStatus } from 'react-native';

let state: AppStateStatus = 'active';
const watchers = new Set<(state: AppStateStatus) => void>();

export const currentAppState = () => state;

export const watchAppState = (onChange: (state: AppStateStatus) => void) => {
  watchers.add(onChange);
  return () => {
    watchers.delete(onChange);
  };
};

export const changeAppState = (next: AppStateStatus) => {
  state = next;
  for (const report of [...watchers]) report(next);
};

/** In front again, and no app of an earlier test is told of what follows. */
export const resetAppState = () => {
  state = 'active';
  watchers.clear();
};
