import NetInfo from '@react-native-community/netinfo';

export interface NetworkReport {
  isConnected: boolean;
  type: string;
}

/** Reports the present connection at once and every change after it. Returns the function that ends it. */
export const watchNetwork = (onReport: (report: NetworkReport) => void): (() => void) =>
  NetInfo.addEventListener(({ isConnected, type }) => {
    // Null means that the phone doesn't know yet.
    if (isConnected !== null) onReport({ isConnected, type });
  });
