import { loadUserProfile } from '#/features/settings/userProfileSlice';
import { signedInApp } from '#/testing/signedInApp';
import { moveTo } from '#/testing/timeZone';
import { prescriptionsOf } from '../../local-backend/domains/medications';
import { profileOf } from '../../local-backend/patientRecord';
import { getMonthlyMeasurementDays } from './userApi';

const BOTH = [['REST', true] as const, ['GraphQL', false] as const];

test.each(BOTH)('the profile, and changes of it that are in the next answer (%s)', async (_form, isHV) => {
  const { api } = signedInApp(isHV, 'maria', { userProfile: { birthday: '1961-04-12' } });
  expect(await api.user.getUserProfile()).toMatchObject({
    firstName: 'Maria',
    lastName: 'Lopez',
    email: 'maria@example.com',
    appLanguage: { code: 'EL' },
    doctor: { profile: { fullName: 'Helen Park' } },
    phone: [{ countryCode: '1', number: '5550100001' }],
  });
  await api.user.editUserEmail('mia@example.com');
  await api.user.editUserLanguagePreference('SP');
  expect(await api.user.getUserProfile()).toMatchObject({ email: 'mia@example.com', appLanguage: { code: 'SP' } });
});

test('the GraphQL profile has its address on one line and its birthday as a day', async () => {
  const { api, patient } = signedInApp(false);
  const { address } = profileOf(patient);
  const profile = await api.user.getUserProfile();
  expect(profile.address).toBe('12 Main St 4B, Springfield, IL, 62701');
  expect(profile.birthday).toBe('1961-04-12');

  Object.assign(address, { streetNumber: null, streetName: '', unit: null, postCode: null });
  patient.birthday = 'unknown';
  expect(await api.user.getUserProfile()).toMatchObject({ address: 'Springfield, IL', birthday: null });
});

test('without a known birthday none is sent in its place', async () => {
  const { api } = signedInApp(false);
  const request = jest.spyOn(globalThis, 'fetch');
  await api.user.editUserLanguagePreference('VN');
  const { variables } = JSON.parse(String(request.mock.calls[0][1]?.body));
  expect(variables.memberProfile).toEqual({ appLanguage: 'VN' });
});

test('a change of the language after a journey leaves the birthday as it was', async () => {
  moveTo('America/New_York');
  const { api, app } = signedInApp(false, 'maria', { netInfo: { isConnected: true } });
  await app.store.dispatch(loadUserProfile());
  moveTo('America/Los_Angeles');
  const request = jest.spyOn(globalThis, 'fetch');
  await api.user.editUserLanguagePreference('SP');
  expect(request.mock.calls[0][1]?.body).toContain('"birthday":"1961-04-12"');
});

test.each(BOTH)('the push token arrives (%s)', async (_form, isHV) => {
  const { api, patient } = signedInApp(isHV, 'maria', { notifications: { registrationToken: 'push-1' } });
  await api.user.upsertDeviceToken();
  const memberId = isHV ? '1001' : btoa('accounts:1001');
  expect(profileOf(patient).pushToken).toEqual({ memberId, token: 'push-1', platform: 'APNS' });
});

test('the preference for class notices', async () => {
  const { api, patient } = signedInApp(false);
  await api.user.upsertUserPreferenceSendOnlineClassNotice(false);
  expect(profileOf(patient).wantsClassNotices).toBe(false);
});

test.each(BOTH)('medications (%s)', async (_form, isHV) => {
  const { api, patient } = signedInApp(isHV);
  const names = async () => (await api.medication.medicationList())?.map(({ name }) => name);
  expect(await names()).toEqual(['Metformin', 'Lisinopril', 'Atorvastatin']);
  prescriptionsOf(patient).shift();
  expect(await names()).toEqual(['Lisinopril', 'Atorvastatin']);
  const [{ id }] = prescriptionsOf(patient);
  if (!isHV) expect(await api.medication.getMedication({ id })).toMatchObject({ name: 'Lisinopril', type: 'ORAL' });
});

test('several doses of one medication stay apart', async () => {
  const { api, patient } = signedInApp(true);
  Object.assign(prescriptionsOf(patient)[0], { dosage: ['5 mg', '10 mg'] });
  expect((await api.medication.medicationList())?.[0].dosage).toBe('5 mg, 10 mg');
});

test('the days with readings in a month, none for a month without', async () => {
  const { app } = signedInApp(true);
  const state = app.store.getState();
  const lastMonth = new Date(new Date().getFullYear(), new Date().getMonth() - 1, 1);
  const month = `${lastMonth.getFullYear()}${String(lastMonth.getMonth() + 1).padStart(2, '0')}`;
  expect(await getMonthlyMeasurementDays(state, month)).toBeGreaterThan(20);
  expect(await getMonthlyMeasurementDays(state, '201901')).toBe(0);
});
