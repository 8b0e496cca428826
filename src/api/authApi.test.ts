import { useLocalBackend } from '#/testing/localBackend';
import { createTestApp } from '#/testing/testApp';
import { DEMO_PASSWORD } from '../../local-backend/patients';
import * as authApi from './authApi';
import { callProduct } from './transport/productBackend';

let backend: ReturnType<typeof useLocalBackend>;

beforeEach(() => {
  backend = useLocalBackend();
  jest.spyOn(console, 'log').mockImplementation(() => {});
});

test('the GraphQL back end lets a patient in by password and by code', async () => {
  const { api } = createTestApp();
  const user = { id: btoa('accounts:1001'), username: 'maria' };
  const sessionCredentials = { sessionToken: expect.stringContaining('session-') };
  expect(await api?.auth.loginWithUsernamePassword('maria', DEMO_PASSWORD)).toEqual({ user, sessionCredentials });

  await api?.auth.sendOtpCode('1', '(555) 010-0001');
  const { code = '' } = backend.services.messages[0];
  expect(await api?.auth.loginWithOtp(code, '1', '(555) 010-0001')).toEqual({ user, sessionCredentials });
  await expect(api?.auth.loginWithOtp(code, '1', '(555) 010-0001')).rejects.toThrow('Wrong credentials');
});

test('the blank that a keyboard leaves behind a username counts nowhere', async () => {
  const state = createTestApp().store.getState();
  const account = [state, 'maria ', '(555) 010-0001'] as const;
  await authApi.sendRecoverCode(...account);
  const { data } = await authApi.verifyRecoverCode(...account, backend.services.messages[0].code ?? '');
  await authApi.updateUserPassword(state, 'maria ', ' New-pass1 ', data ?? {});
  await expect(authApi.loginWithUsernamePassWord(state, ' maria ', 'New-pass1')).rejects.toContain('Wrong credentials');
  await authApi.loginWithUsernamePassWord(state, ' maria ', ' New-pass1 ');
});

test.each([true, false])('a sign-out ends the session, with the product back end on: %s', async (isHV) => {
  const sessionToken = backend.services.openSession(backend.services.patients[0]);
  const { api, store } = createTestApp({ functionality: { isHV }, auth: { sessionCredentials: { sessionToken } } });
  api?.headers.set('x-session-token', sessionToken);
  await api?.auth.logout();
  await expect(callProduct(store.getState(), 'GET', '/patient/1001')).rejects.toContain('Session invalid or expired');
});
