import type { NetInfoChangeHandler, NetInfoState } from '@react-native-community/netinfo';

const { watchNetwork } = jest.requireActual('./network') as typeof import('./network');

let mockTell: NetInfoChangeHandler;
jest.mock('@react-native-community/netinfo', () => ({
  addEventListener: (tell: NetInfoChangeHandler) => {
    mockTell = tell;
    return () => {};
  },
}));

test('what changes nothing for a request is no news: it would send again all that the clinic has refused', () => {
  const reports: string[] = [];
  watchNetwork(({ isConnected, type }) => reports.push(`${type} ${isConnected}`));
  const tell = (type: string, isInternetReachable: boolean | null = true, details = {}) =>
    mockTell({ type, isConnected: type !== 'none', isInternetReachable, details } as NetInfoState);

  // Twice at the start, and with each change of the signal.
  tell('cellular');
  tell('cellular');
  tell('cellular', true, { cellularGeneration: '3g' });
  tell('cellular', false);
  expect(reports.splice(0)).toEqual(['cellular true']);

  tell('cellular');
  tell('wifi');
  tell('none', false);
  expect(reports).toEqual(['cellular true', 'wifi true', 'none false']);
});
