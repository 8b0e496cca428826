import type { NetworkReport } from '../network';

const watchers = new Set<(report: NetworkReport) => void>();

export const watchNetwork = (onReport: (report: NetworkReport) => void) => {
  watchers.add(onReport);
  return () => {
    watchers.delete(onReport);
  };
};

export const reportNetwork = (isConnected: boolean, type = isConnected ? 'wifi' : 'none') => {
  for (const report of [...watchers]) report({ isConnected, type });
};
