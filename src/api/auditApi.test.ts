import { useLocalBackend } from '#/testing/localBackend';
import { createTestApp } from '#/testing/testApp';
import { auditTrail } from '../../local-backend/domains/audit';

const entry = { action: 'auth-app-open', note: 'app opened' } as never;

describe.each([true, false])('with the product back end on: %s', (isHV) => {
  const start = () => {
    const backend = useLocalBackend();
    const [patient] = backend.services.patients;
    const sessionToken = backend.services.openSession(patient);
    const app = createTestApp({
      functionality: { isHV },
      auth: {
        isLoggedIn: true,
        user: { id: btoa(`accounts:${patient.memberId}`) },
        sessionCredentials: { sessionToken },
      },
    });
    app.api?.headers.set('x-session-token', sessionToken);
    return { app, backend, trail: auditTrail(patient) };
  };

  test('audit entries and phone reports arrive', async () => {
    const { app, trail } = start();
    await app.api?.audit.saveAuditEntry(entry);
    await app.api?.audit.uploadPhoneReport({
      memberId: app.store.getState().auth.user.id ?? '',
      mobileInfo: { phoneId: 'p1' },
      authorityInfo: {},
      connectedDeviceInfo: [],
    });
    expect(trail.entries).toEqual([entry]);
    expect(trail.phoneReports).toEqual([expect.objectContaining({ memberId: isHV ? '1001' : btoa('accounts:1001') })]);
  });

  test('an expired session rejects with what the session watcher looks for', async () => {
    const { app, backend } = start();
    backend.expireSessions();
    const failure = await app.api?.audit.saveAuditEntry(entry).catch((error: unknown) => error);
    if (isHV) expect(failure).toContain('Session invalid or expired');
    else expect(failure).toMatchObject({ networkError: { statusCode: 401 } });
  });
});
