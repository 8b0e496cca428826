/*
 * Switches a signed-in app to patient mode and checks which flags end up in its mock state.
 * enterPatientMode sets up an app for each call, dispatches the mode change, waits until the work
 * it starts has settled and returns the state for the tests to compare.
 */
import type { DynamicConfigs } from '#/api/mockApi';
import { settled } from '#/testing/localBackend';
import { signedInApp } from '#/testing/signedInApp';

// Just these two values are replaced, the rest of the module stays real. With any other
// ENVIRONMENT, isHV alone would turn testing on and the first expectation would fail.
jest.mock('#/platform/environments', () => ({
  ...jest.requireActual('#/platform/environments'),
  ENVIRONMENT: 'production',
  TEST_ORGANIZATION: 'testers',
}));

const OWN_SERVICES = { chatViaCHS: true, isInternalService: true };
const OTHER_SERVICES = { chatViaCHS: false, isInternalService: false };

interface Case {
  isHV?: boolean;
  organization?: string;
  answer?: Promise<DynamicConfigs>;
}

async function enterPatientMode({ isHV = true, organization = '', answer }: Case) {
  const userProfile = { allRoles: [{ organization: { id: organization } }] } as object;
  // With 'testers', isTesting starts as false where the tests expect true, so an untouched state
  // cannot pass.
  const { app, api } = signedInApp(isHV, 'maria', {
    userProfile,
    mock: { isTesting: !organization, ...OTHER_SERVICES },
  });
  // The spy must be in place before the dispatch, which triggers the request.
  if (answer) jest.spyOn(api.mock, 'getSystemDynamicConfigs').mockReturnValue(answer);
  app.store.dispatch({ type: 'NAV_SERVICE::CHANGE_NAV_MODE', navMode: 'patient' });
  await settled();
  return app.store.getState().mock;
}

test('production builds test with patients of the test organisation only', async () => {
  jest.spyOn(console, 'log').mockImplementation(() => {});
  expect(await enterPatientMode({})).toMatchObject({ isTesting: false, ...OWN_SERVICES });
  expect(await enterPatientMode({ organization: 'testers' })).toMatchObject({ isTesting: true, ...OWN_SERVICES });
});

test('without the product back end its configuration decides, and nothing is tested without an answer', async () => {
  jest.spyOn(console, 'log').mockImplementation(() => {});
  const configuration = { isTesting: true, ...OTHER_SERVICES };
  const organization = 'testers';
  const given = await enterPatientMode({ isHV: false, organization, answer: Promise.resolve(configuration) });
  expect(given).toMatchObject(configuration);
  const failed = await enterPatientMode({ isHV: false, answer: Promise.reject(new Error('No answer')) });
  expect(failed).toMatchObject({ isTesting: false, ...OWN_SERVICES });
});
