import { isEnteredByHand } from './manualEntry';

const typedIn = [{ vitalType: 'HS', monitorMethod: 'MANUALLY_INPUT' }];
const withApp = [{ vitalType: 'HS', monitorMethod: 'APP_MONITOR' }];

test.each([
  ['HS', 'device set to manual input', { deviceList: typedIn }, true],
  ['HS', 'device read by the app', { deviceList: withApp }, false],
  ['BP', "another group's device set to manual input", { deviceList: typedIn }, false],
  ['HS', 'the same, on the GraphQL back end', { deviceList: typedIn, isHV: false }, false],
  ['BG', 'programme-wide switch', { program: { manualInputEnable: true } }, true],
  ['BP', 'programme-wide switch', { program: { manualInputEnable: true } }, false],
  ['BP', 'programme allows the group', { program: { manualInputEnabledTaskTypes: ['BP'] } }, true],
  ['TM', 'programme allows another group', { program: { manualInputEnabledTaskTypes: ['BP'] } }, false],
  ['AM', 'programme allows it', { program: { manualInputEnabledTaskTypes: ['AM'] } }, false],
  ['PO', 'no programme', {}, false],
] as const)('%s with %s', (group, _case, circumstances, byHand) => {
  const { deviceList = [], ...others } = circumstances as Partial<Parameters<typeof isEnteredByHand>[1]>;
  expect(isEnteredByHand(group, { isHV: true, deviceList, ...others })).toBe(byHand);
});
