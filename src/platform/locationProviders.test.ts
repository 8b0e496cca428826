import { hasLocationProvider } from './locationProviders';

let mockProviders: string[] = [];
jest.mock('./phoneRadios', () => ({ nativeRadios: { locationProviders: async () => mockProviders } }));

test.each([
  // Android keeps this one on when the patient switches location off.
  [['passive'], false],
  [['passive', 'gps'], true],
  [['passive', 'network'], true],
])('with %j on, the phone can search for devices: %s', async (providers, can) => {
  mockProviders = providers;
  expect(await hasLocationProvider()).toBe(can);
});
