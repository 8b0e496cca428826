import type { NetworkReport } from './network';

type WithConnection = Navigator & { connection?: { type?: string } };

function present(): NetworkReport {
  const { onLine, connection } = navigator as WithConnection;
  return { isConnected: onLine, type: onLine ? (connection?.type ?? 'other') : 'none' };
}

/** The library would also call the page's own server every minute, for an answer that the app doesn't use. */
export function watchNetwork(onReport: (report: NetworkReport) => void) {
  const watch = new AbortController();
  const report = () => void (watch.signal.aborted || onReport(present()));
  for (const change of ['online', 'offline']) addEventListener(change, report, { signal: watch.signal });
  queueMicrotask(report);
  return () => watch.abort();
}
