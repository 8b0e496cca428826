import { getConsentFormSigned } from '#/auth/careStatus';
import { settled } from '#/testing/localBackend';
import { signedInApp } from '#/testing/signedInApp';
import { consentsOf } from '../../../local-backend/domains/consent';

beforeEach(() => jest.spyOn(console, 'log').mockImplementation(() => {}));

test.each([
  [false, 'SIGNED', true],
  [false, 'INIT', false],
  // Its forms are loaded with all that the app shows of them.
  [true, 'SIGNED', false],
])('a programme of 2022 (product back end: %s) whose form is %s: may measure %s', async (isHV, status, signed) => {
  const { app, patient } = signedInApp(isHV, 'maria', { netInfo: { isConnected: true } });
  const { dispatch, getState } = app.store;
  Object.assign(consentsOf(patient).send(), { status });
  const programs = [{ id: 'p', status: 'STARTED', startDate: Date.UTC(2022, 0, 1) }];
  dispatch({ type: 'CARE_PLAN::RESOLVE_LOAD_PROGRAMS', programs });
  await settled();
  expect(getConsentFormSigned(getState())).toBe(signed);
  expect(getState().videoMeeting.consentEntry).toEqual({});
});
