import { parseDeviceList } from '../userDevicesApi';
import { parseConsentForm, parseConsentFormHistory } from './consentParsers';
import { parseFoodLogList, parseMedicationReminderList, parseSymptomLogList } from './logParsers';
import { parseTime } from './parseTime';
import { parseAuthInfo, parseUserAssignees, parseUserProfile } from './profileParsers';
import { parseMonthlyHealthReport } from './reportParsers';
import { parsePointsDetailList, parseRewardList, parseRewardRedeem, parseRewardRedeemedList } from './rewardParsers';
import { parseVisitList } from './visitParsers';

const NOON = Date.UTC(2024, 2, 1, 12);

test.each([
  ['2024-03-01T12:00:00', NOON],
  ['2024-03-01 12:00', NOON],
  ['2024-03-01T12:00:00Z', NOON],
  ['2024-03-01T20:00:00+08:00', NOON],
  ['2024-03-01T20:00:00.123456+0800', NOON + 123],
  ['2024-03-01', NOON - 12 * 3_600_000],
  [NOON, NOON],
  [null, Number.NaN],
  ['', Number.NaN],
  ['tomorrow', Number.NaN],
  ['2024-13-01T12:00:00', Number.NaN],
])('parseTime reads %s, as UTC when it names no offset', (value, time) => {
  expect(parseTime(value)).toBe(time);
});

test('an absent time is now', () => {
  expect(Math.abs(parseTime(undefined) - Date.now())).toBeLessThan(1000);
});

test('no parser fails on an empty answer, on one without data or on records without fields', () => {
  const record = { id: '1' };
  for (const data of [undefined, null, {}, { content: null }, { content: [record] }]) {
    const answer = { code: 200, data } as object;
    expect(() => {
      parseVisitList(answer);
      parseRewardList(answer);
      parsePointsDetailList(answer);
      parseMedicationReminderList(answer);
      parseFoodLogList(data as null);
      parseSymptomLogList(data as null);
      parseAuthInfo(answer);
      parseUserProfile(answer);
      parseUserAssignees(answer);
      parseDeviceList(data as null);
      parseMonthlyHealthReport(data as null);
    }).not.toThrow();
  }
  expect(parseRewardRedeemedList({ data: null })).toEqual({ data: [] });
  expect(parseConsentFormHistory(null)).toEqual([]);
  expect(parseConsentForm(record)).toMatchObject({ id: '1', consent: false });
});

test('visits: a video visit without credentials is left out, times are UTC, defaults fill what is missing', () => {
  const credential = { signature: 's', meetingNumber: '1', password: 'p' };
  const visits = parseVisitList({
    data: {
      content: [
        { id: 'a', visitMethod: 'VIRTUAL', startTime: '2024-03-01T12:00:00' },
        {
          id: 'b',
          visitMethod: 'VIRTUAL',
          startTime: '2024-03-01T12:00:00',
          checkInTime: '2024-03-01T12:00:00',
          zoomCredential: credential,
          description: 'Follow-up',
        },
        { id: 'c', visitMethod: 'IN_CLINIC', startTime: '2024-03-01T12:00:00', checkInTime: '' },
      ],
    },
  });
  expect(visits).toEqual([
    expect.objectContaining({
      id: 'b',
      appointmentAt: NOON,
      checkinAt: NOON,
      checkoutAt: null,
      reason: 'Follow-up',
      category: 'VIRTUAL',
      zoomCredential: credential,
    }),
    expect.objectContaining({ id: 'c', checkinAt: null, organization: { name: 'Halvora' }, selfEvaluation: null }),
  ]);
});

test('monthly reports gain the names and times that the app knows', () => {
  const report = parseMonthlyHealthReport({
    id: 'r',
    BP: {
      severity: 'Normal',
      data: [{ systolicBloodPressure: { value: 120 }, date: '2024-03-01T20:00:00+08:00' }],
    },
    BG: { data: [{ bloodGlucose: { value: 100 }, beforeMeal: true, date: '2024-03-01T12:00:00' }] },
    PO: {},
  });
  expect(report).toMatchObject({
    id: 'r',
    BP: { severity: 'Normal', data: [{ systolic_blood_pressure: { value: 120 }, date: NOON }] },
    BG: { data: [{ blood_glucose: { value: 100 }, bloodGlucose: { value: 100 }, beforeMeal: true, date: NOON }] },
  });
  expect(report.PO?.data).toBeUndefined();
  expect(report.HS).toEqual({ data: undefined });
});

test('rewards and redeems', () => {
  const { data } = parseRewardList({
    data: { totalSize: 2, content: [{ createdAt: NOON, dateSetting: { startTime: '2024-03-01T12:00:00' } }, {}] },
  });
  expect(data).toMatchObject({
    totalSize: 2,
    content: [
      { createdAt: NOON, dateSetting: { startTime: NOON, expireTime: null } },
      { createdAt: expect.any(Number), dateSetting: { startTime: null, expireTime: null } },
    ],
  });
  const redeem = parseRewardRedeem({ createdAt: NOON, rewardRedeemTemplate: { createdAt: '2024-03-01T12:00:00' } });
  expect(redeem).toMatchObject({ redeemTemplate: { createdAt: NOON }, createdAt: NOON });
  expect(Math.abs(redeem.redeemDate - Date.now())).toBeLessThan(1000);
});

test('logs and medication reminders', () => {
  expect(
    parseFoodLogList({
      content: [{ mealType: 'BREAKFAST', createdAt: '2024-03-01T12:00:00' }, {}],
      totalSize: 9,
      page: 1,
    }),
  ).toMatchObject({
    entries: [{ mealType: 'breakfast', createdAt: NOON }, { createdAt: expect.any(Number) }],
    paginationData: { total: 9, page: 1 },
  });
  const dose = { medicationId: 'm', medicationName: 'Metformin', dosage: '1', type: 'ORAL', medicationTypes: [] };
  const due = { ...dose, scheduledTs: NOON, memberId: 'x' };
  expect(parseMedicationReminderList({ data: { [NOON]: [due], other: 3 } })).toEqual({
    medicationReminderList: { [NOON]: [{ ...dose, scheduledTs: NOON }] },
  });
});

test.each([
  ['INIT', false],
  ['SIGNED', true],
  ['SIGNED_DISCHARGED', true],
  ['signed', false],
])('a consent form of status %s counts as signed: %s', (status, consent) => {
  expect(parseConsentForm({ id: '1', status, fileInfo: { url: 'u' } })).toMatchObject({ consent, fileUrl: 'u' });
});

describe('the profile', () => {
  test('a sign-in answer gives user, credentials, chat keys and profile', () => {
    const signIn = parseAuthInfo({
      data: {
        sessionToken: 'token',
        userInfo: { id: '42', loginId: 'maria', profile: { nickName: 'Mia', doctorUser: { firstName: 'Helen' } } },
      },
    });
    expect(signIn.user).toEqual({ id: btoa('accounts:42'), username: 'maria' });
    expect(signIn.sessionCredentials).toEqual({ sessionToken: 'token' });
    expect(signIn.chatInfo.uuid).toBe('42');
    expect(signIn.userProfile).toMatchObject({
      nickname: 'Mia',
      language: { code: 'EL' },
      doctor: { id: '', profile: { fullName: 'Helen' } },
      allRoles: [{ category: 'MEMBER', organization: { id: '', logo: null } }],
    });
  });

  test.each(['SP', { code: 'SP' }])('the language of the app sent as %j', (appLanguage) => {
    expect(parseUserProfile({ data: { profile: { appLanguage } } }).userProfile.appLanguage).toEqual({ code: 'SP' });
  });

  const staff = (id: string, roles?: string[]) => ({ id, firstName: 'A', avatar: { fileKey: `key-${id}` }, roles });

  test.each([
    ['RD before HC', staff('1'), staff('2', ['HC', 'RD']), ['Provider', 'CA', 'RD']],
    ['an HC', staff('1'), staff('2', ['HC']), ['Provider', 'CA', 'HC']],
    ['an unknown role', staff('1'), staff('2', ['CA']), ['Provider', 'CA', 'Unknown']],
    ['one person in two slots', staff('1'), staff('1', ['RD']), ['Provider', 'RD']],
    ['nobody assigned', undefined, undefined, ['Provider', 'Unknown']],
  ])('care team with %s', (_case, assignedToCAUser, assignedToRDUser, roles) => {
    const { userAssignees } = parseUserAssignees({ data: { assignedToCAUser, assignedToRDUser } });
    expect(Object.values(userAssignees).map(({ role }) => role)).toEqual(roles);
  });
});
