import { signedInApp } from '#/testing/signedInApp';
import { readingsOf } from '../../local-backend/readings';
import { getRewardCategories, getRewardItems } from './rewardsApi';

const GIFT = '7103';
const CLIP = '7101';

const shippingAddress = {
  fullName: 'Maria Lopez',
  phone: { countryCode: '1', number: '5550100001', type: 'MOBILE' },
  address: {
    streetName: '12 Elm Street',
    streetNumber: '',
    unit: '',
    city: 'Austin',
    state: 'TX',
    postCode: '78701',
    country: 'US',
  },
};

describe.each([true, false])('with the product back end on: %s', (isHV) => {
  const start = () => {
    const session = signedInApp(isHV);
    /** The slice turns ids into global ones for the GraphQL back end. */
    const id = (plain: string) => (isHV ? plain : btoa(`reward_redeem_template:${plain}`));
    return { ...session, id };
  };

  test('a redeem takes its points, is in the next list and can be rated', async () => {
    const { api, id } = start();
    const before = await api.points.getPatientReward();
    const made = await api.redeem.rewardRedeem({ id: id(GIFT), shippingAddress });
    expect(made).toMatchObject({ redeemTemplate: { id: id(GIFT) }, shippingInfo: { fullName: 'Maria Lopez' } });
    expect(await api.points.getPatientReward()).toEqual({ points: before.points - 400 });
    const history = await api.points.challengeRewardList({ count: 5, page: 1 });
    expect(history.data[0]).toMatchObject({ type: 'DISCOUNT', points: -400 });
    expect(history.data).toHaveLength(5);

    await api.redeem.rewardRedeem({ id: id(CLIP), shippingAddress: {} });
    await api.redeem.insertRewardRedeemSurvey({ id: id(CLIP), status: 'SUBMITTED', surveys: [], comment: '' });
    const { data, pageInfo } = await api.redeem.getRewardRedeemList({ count: 200, page: 1 });
    expect(data.map(({ redeemTemplate }) => redeemTemplate.id)).toEqual([id(CLIP), id(GIFT)]);
    expect(data[0]).toMatchObject({ shippingInfo: null, survey: [{ status: 'SUBMITTED' }] });
    expect(pageInfo).toEqual(isHV ? undefined : expect.objectContaining({ total: 2 }));
  });

  test('a refused redeem costs nothing', async () => {
    const { api, id } = start();
    const before = await api.points.getPatientReward();
    await expect(api.redeem.rewardRedeem({ id: id('7109'), shippingAddress })).rejects.toBeTruthy();
    await expect(api.redeem.rewardRedeem({ id: id(GIFT), shippingAddress: {} })).rejects.toBeTruthy();
    expect(await api.points.getPatientReward()).toEqual(before);
  });

  test('a reading earns points', async () => {
    const { api, patient } = start();
    const before = await api.points.getPatientReward();
    readingsOf(patient).add({ type: 'BP', date: Date.now() });
    expect((await api.points.getPatientReward()).points).toBeGreaterThan(before.points);
  });

  test('a view counts, and pages of the history follow each other', async () => {
    const { api, app } = start();
    const parent = isHV ? '7001' : btoa('7001');
    const seen = await api.redeem.addRedeemViews(parent);
    expect((await api.redeem.addRedeemViews(parent))?.views).toBe((seen?.views ?? 0) + 1);

    const [first, second] = [
      await api.points.challengeRewardList({ count: 50, page: 1 }),
      await api.points.challengeRewardList({ count: 50, page: 2 }),
    ];
    expect(first.data).toHaveLength(50);
    expect(first.pageInfo.total).toBeGreaterThan(100);
    expect(second.data.some(({ id }) => first.data.some((line) => line.id === id))).toBe(false);

    const state = app.store.getState();
    expect((await getRewardCategories(state)).data).toContainEqual(
      expect.objectContaining({ category: 'Halvora Gifts' }),
    );
    const { content } = (await getRewardItems(state)).data;
    expect(content.find(({ id }) => id === '7106')?.dateSetting).toEqual({
      startTime: expect.any(Number),
      expireTime: expect.any(Number),
    });
  });
});

test('an answer without points or lines gives the defaults', async () => {
  const { api } = signedInApp(true);
  globalThis.fetch = (async () => new Response('{"code":200}')) as typeof fetch;
  expect(await api.points.getPatientReward()).toEqual({ points: 0 });
  expect(await api.points.challengeRewardList()).toEqual({ data: [], pageInfo: { total: 0, lastPage: 1 } });
  expect(await api.redeem.getRewardRedeemList()).toEqual({ data: [] });
});
