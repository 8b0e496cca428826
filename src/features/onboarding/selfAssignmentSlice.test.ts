import { logout } from '#/auth/authSlice';
import { shownAlerts } from '#/platform/doubles/alert';
import { settled } from '#/testing/localBackend';
import { signedInApp } from '#/testing/signedInApp';
import { visitsOf } from '../../../local-backend/domains/visits';
import { setFields, submitSelfAssignment } from './selfAssignmentSlice';

function setUp() {
  const { app, backend, patient } = signedInApp(false, 'vera', { netInfo: { isConnected: true } });
  app.navigation = { navigate() {} } as unknown as typeof app.navigation;
  const visit = visitsOf(patient).list[0];
  return {
    ...{ app, backend, visit },
    submit: async (bloodPressureAns: 'YES' | 'NO') => {
      app.store.dispatch(setFields({ key: 'bloodPressureAns', value: bloodPressureAns }, visit.id, 0));
      void app.store.dispatch(submitSelfAssignment(visit.id));
      await settled();
    },
  };
}

test('answers that are changed after a lost try reach the clinic', async () => {
  const { backend, visit, submit } = setUp();
  backend.faults.add({ kind: 'lose-answer', path: 'createSelfEvaluation', times: 1 });
  backend.faults.add({ kind: 'drop', path: 'visitList', times: 2 });
  await submit('YES');
  backend.faults.clear();
  await submit('NO');
  expect(visit.selfEvaluation).toMatchObject({ bloodPressureAns: 'NO' });
});

test('a sign-out while the answers are on their way blocks no later screening', async () => {
  const { app, backend, submit } = setUp();
  const release = backend.faults.hold('createSelfEvaluation');
  await submit('YES');
  await app.store.dispatch(logout());
  release();
  await settled();
  expect(app.store.getState().selfAssignment.submitting).toBe(false);
});

test('a session that has ended meanwhile isn’t told as a fault of the network', async () => {
  const { backend, submit } = setUp();
  shownAlerts.length = 0;
  backend.expireSessions();
  await submit('YES');
  expect(shownAlerts.map(({ title }) => title)).toEqual(['Session Expired']);
});
