import { signedInApp } from '#/testing/signedInApp';
import { consentsOf } from '../../local-backend/domains/consent';
import { customizationOf } from '../../local-backend/domains/customization';
import { visitsOf } from '../../local-backend/domains/visits';
import { getPatientCarePlan, notifyCareTeam } from './carePlanApi';
import {
  getPatientConsent,
  getPatientConsentHistory,
  queryGeneralConsentForm,
  signGeneralConsentForm,
  signPatientConsentForm,
} from './consentApi';
import { getAppCustomizationByUserId, getCgmReadings, updateAppCustomizationByUserId } from './customizationApi';

const phone = {
  deviceName: 'Maria’s phone',
  deviceBrand: 'Apple',
  deviceModel: 'iPhone 13',
  systemName: 'iOS',
  systemVersion: '17.2',
  deviceId: 'phone-1',
  deviceIp: '10.0.0.4',
  version: '1.31.0',
};
const named = { userProfile: { firstName: 'Maria', lastName: 'Lopez' }, deviceInfo: phone };

test('a signature carries who signs and on which phone, and the form is signed from then on', async () => {
  const { app, patient } = signedInApp(true, 'maria', named);
  consentsOf(patient).send({ updatedConsent: true });
  const state = app.store.getState();
  expect((await getPatientConsent(state)).data).toMatchObject({ status: 'INIT', updatedConsent: true });

  await signPatientConsentForm(state, 'M.L.', false, null);
  expect((await getPatientConsent(state)).data).toMatchObject({ status: 'SIGNED' });
  expect((await getPatientConsentHistory(state)).data).toHaveLength(2);
  expect(consentsOf(patient).current('DEFAULT')?.signature).toMatchObject({
    patientName: 'Maria Lopez',
    initials: 'M.L.',
    'user.id': btoa('accounts:1001'),
    'mobileInfo.phoneModel': 'Apple iPhone 13',
    'mobileInfo.phoneOSVersion': 'iOS 17.2',
  });
});

test.each([{}, { firstName: ' ', lastName: '' }])('nothing is signed in the name of %j', async (userProfile) => {
  const { app, patient } = signedInApp(true, 'maria', { userProfile });
  const form = consentsOf(patient).send();
  await expect(signPatientConsentForm(app.store.getState(), 'M.L.', false, null)).rejects.toThrow('name');
  expect(form.status).toBe('INIT');
});

test.each([
  ['Maria', { firstName: 'Maria', lastName: null }],
  ['Lopez', { firstName: ' ', lastName: 'Lopez' }],
])('who has no other name signs as %s', async (patientName, userProfile) => {
  const { app, patient } = signedInApp(true, 'maria', { userProfile });
  const form = consentsOf(patient).send();
  await signPatientConsentForm(app.store.getState(), 'M.L.', false, null);
  expect(form.signature).toMatchObject({ patientName });
});

test('the agreement at the end of a programme puts the patient into self mode', async () => {
  const { app, patient } = signedInApp(true, 'maria', named);
  const state = app.store.getState();
  expect((await queryGeneralConsentForm(state)).data).toMatchObject({ status: 'INIT' });
  await signGeneralConsentForm(state);
  expect(customizationOf(patient).patientClinicStatus).toBe('CLINIC_TERMINATED_AGREEMENT_SIGNED');
});

test('the GraphQL consent: enrol, submit, read and delete', async () => {
  const { api } = signedInApp(false, 'linh');
  const request = jest.spyOn(globalThis, 'fetch');
  const enrolled = await api.videoMeeting.enrollPatientConsent();
  const { variables } = JSON.parse(String(request.mock.calls[0][1]?.body));
  expect(variables).toMatchObject({
    consentType: 'APP',
    consentProviderName: 'Tarrow',
    memberId: btoa('accounts:1003'),
  });
  expect(variables.timezone).toBe(Intl.DateTimeFormat().resolvedOptions().timeZone);
  expect(Math.abs(variables.effectiveDate - Date.now())).toBeLessThan(5000);

  await api.videoMeeting.submitPatientConsent('<p>I agree</p>');
  const { data } = await api.videoMeeting.getPatientConsent();
  expect(data.getPatientConsent).toMatchObject({ id: enrolled.id, consent: true, content: '<p>I agree</p>' });
  await api.videoMeeting.deletePatientConsent(enrolled.id);
  expect((await api.videoMeeting.getPatientConsent()).data.getPatientConsent).toBeNull();
});

test('a video visit is announced to the care team on both back ends', async () => {
  const { app, api, patient } = signedInApp(false);
  const { id, events } = visitsOf(patient).book({ startTime: Date.now() });
  await notifyCareTeam(app.store.getState(), id);
  await api.videoMeeting.postVideoMeetingEvent(id, 'JOIN');
  expect(events).toEqual(['PATIENT_ENTER_MEETING', 'JOIN']);
  const { data: token } = await api.videoMeeting.getVideoToken(id);
  expect(token.getVirtualVisitToken.signature).toContain(id);
  const { data: status } = await api.videoMeeting.queryClientStatus(id);
  expect(status.getVirtualVisitStatus).toMatchObject([{ visitId: id, status: 'WITH' }]);
});

test('the care plan is the newest full version, none before the enrolment', async () => {
  const contentFor = async (username: string) =>
    (await getPatientCarePlan(signedInApp(true, username).app.store.getState())).data?.content;
  expect(await contentFor('maria')).toMatchObject([{ profile: { firstName: 'Maria' }, source: 'VISIT' }]);
  expect(await contentFor('linh')).toEqual([]);
});

test('customisation: a change is in the next answer, a refusal resolves with its code', async () => {
  const { app, backend } = signedInApp(false);
  const state = app.store.getState();
  await updateAppCustomizationByUserId({ medicationReminder: false }, state);
  expect((await getAppCustomizationByUserId(state)).data).toMatchObject({ medicationReminder: false, chat: true });
  backend.faults.add({ kind: 'refuse', path: '/app-functions', code: 500 });
  expect(await getAppCustomizationByUserId(state)).toMatchObject({ code: 500, data: null });
});

test('glucose readings are asked for with the times as they were written', async () => {
  const { app } = signedInApp(true);
  const request = jest.spyOn(globalThis, 'fetch');
  await getCgmReadings(app.store.getState(), {
    startDate: '2024-03-01T00:00:00',
    endDate: '2024-03-02T00:00:00',
    interval: 'DAILY',
  });
  expect(request.mock.calls[0][0]).toMatch(
    /\/v1\/hv\/cgm\/patients\/1001\?startDate=2024-03-01T00:00:00&endDate=2024-03-02T00:00:00&interval=DAILY$/,
  );
});
