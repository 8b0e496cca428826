import NetInfo, { type NetInfoState } from '@react-native-community/netinfo';

export interface NetworkReport {
  isConnected: boolean;
  type: string;
}

/**
 * Reports the present connection at once, then each other one, and when the internet can be reached again. Returns the
 * function that ends it.
 */
export const watchNetwork = (onReport: (report: NetworkReport) => void): (() => void) => {
  let last: NetInfoState | undefined;
  return NetInfo.addEventListener((state) => {
    const { isConnected, type, isInternetReachable } = state;
    // Null means that the phone doesn't know yet.
    if (isConnected === null) return;
    // It also tells of a weaker signal, and some things twice.
    const isNews = type !== last?.type || (isInternetReachable && !last.isInternetReachable);
    last = state;
    if (isNews) onReport({ isConnected, type });
  });
};
