import { trackWithProperties } from '#/analytics/client';
import type { AppState } from '#/store/store';
import { signedInApp } from '#/testing/signedInApp';
import { feedbackOf, successorApp } from '../../local-backend/domains/configuration';

jest.mock('#/analytics/client');

const answer = (body: object) => {
  globalThis.fetch = (async () => Response.json(body)) as typeof fetch;
};

test.each([
  ['249', [['AAPP_TRIAGE_TEST', '250']], { isTesting: false, chatViaCHS: true, isInternalService: true }],
  ['250', [['AAPP_TRIAGE_TEST', '250']], { isTesting: true, chatViaCHS: true, isInternalService: true }],
  ['250', [['AAPP_TRIAGE_TEST', 'off']], { isTesting: false, chatViaCHS: true, isInternalService: true }],
  [
    '1',
    [
      ['AAPP_CHAT_MESSAGE_SOURCE', 'PUBNUB'],
      ['AAPP_NOTIFICATION_CONNECTION_TYPE', 'PUBNUB'],
    ],
    { isTesting: false, chatViaCHS: false, isInternalService: false },
  ],
])('build %s with the settings %j', async (buildNumber, settings, expected) => {
  const deviceInfo = { buildNumber } as unknown as AppState['deviceInfo'];
  const { api } = signedInApp(true, 'maria', { deviceInfo });
  expect(await api.mock.getSystemDynamicConfigs()).toMatchObject({ isTesting: false, chatViaCHS: true });
  const data = settings.map(([configKey, value], index) => ({ __typename: 'C', id: `${index}`, configKey, value }));
  answer({ data: { getSystemDynamicConfigs: { __typename: 'P', pageInfo: { total: 1, lastPage: 1 }, data } } });
  expect(await api.mock.getSystemDynamicConfigs()).toEqual(expected);
});

test('tips are written, saved and listed by the GraphQL back end alone', async () => {
  const { api } = signedInApp(false);
  const tip = await api.tips.createEducationTips('DIET', 'HIGH');
  expect(tip).toMatchObject({ marked: null, content: expect.stringContaining('salt') });
  await api.tips.editEducationTips({ id: tip.id, marked: true, helpful: true });
  const { data, pageInfo } = await api.tips.educationTipsList();
  expect(data.at(-1)).toMatchObject({ id: tip.id, marked: true });
  expect(pageInfo.total).toBe(data.length);

  const { tips } = signedInApp(true).api;
  for (const call of [tips.educationTipsList(), tips.createEducationTips('DIET', 'LOW'), tips.editEducationTips(tip)]) {
    await expect(call).rejects.toBeNull();
  }
});

test('the successor of the app is asked for on the product back end alone', async () => {
  expect(await signedInApp(false).api.appDownloadCheck.getAppDownloadInfo()).toBeNull();

  const { api, patient } = signedInApp(true);
  successorApp(patient).showPopUp = true;
  expect(await api.appDownloadCheck.getAppDownloadInfo()).toMatchObject({
    showPopUp: true,
    showBlocker: false,
    forceBlocker: false,
    supportPhone: { countryCode: '1', phoneNumber: expect.any(String) },
  });
  answer({ code: 200, data: {} });
  await expect(api.appDownloadCheck.getAppDownloadInfo()).rejects.toBeTruthy();
});

test('feedback goes to the GraphQL back end, or to the analytics service', async () => {
  const { api, patient } = signedInApp(false);
  await api.appRating.createFeedback({ id: '1' });
  expect(feedbackOf(patient)).toEqual([{ rating: 0, feedback: '' }]);

  const request = { id: '1', rating: 5, feedback: 'Good', force: false };
  expect(await signedInApp(true).api.appRating.createFeedback(request)).toBe('Backup');
  expect(trackWithProperties).toHaveBeenCalledWith('EVENT_USER_FEEDBACK', { data: request });
});
