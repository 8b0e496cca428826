import { analyticsModule, analyticsRecord, resetAnalyticsRecord } from '#/platform/doubles/analyticsModule';

const TOKEN = 'project-token';

beforeEach(() => {
  resetAnalyticsRecord();
  jest.useFakeTimers();
});
afterEach(() => jest.useRealTimers());

test('an event carries the identity, the super properties of its moment and its elapsed time', () => {
  analyticsModule.track('BEFORE', TOKEN);
  analyticsModule.identify('u1', TOKEN);
  analyticsModule.registerSuperProperties({ team: 'A', program: 'P' }, TOKEN);
  analyticsModule.registerSuperProperties({ team: 'B' }, TOKEN);
  analyticsModule.timeEvent('VISIT', TOKEN);
  jest.advanceTimersByTime(1500);
  analyticsModule.trackWithProperties('VISIT', { program: 'Q' }, TOKEN);
  analyticsModule.track('VISIT', TOKEN);

  expect(analyticsRecord.events).toEqual([
    { name: 'BEFORE', properties: {}, distinctId: 'anonymous', elapsed: null },
    { name: 'VISIT', properties: { team: 'B', program: 'Q' }, distinctId: 'u1', elapsed: 1500 },
    { name: 'VISIT', properties: { team: 'B', program: 'P' }, distinctId: 'u1', elapsed: null },
  ]);
});

test('after a reset nothing of the previous user goes with an event', () => {
  analyticsModule.identify('u1', TOKEN);
  analyticsModule.registerSuperProperties({ team: 'A' }, TOKEN);
  analyticsModule.reset(TOKEN);
  analyticsModule.track('LATER', TOKEN);
  expect(analyticsRecord.events).toEqual([{ name: 'LATER', properties: {}, distinctId: 'anonymous', elapsed: null }]);
});

test('people properties belong to the identified user', () => {
  analyticsModule.identify('u1', TOKEN);
  analyticsModule.set({ Height: '170 cm', Gender: 'F' }, TOKEN);
  analyticsModule.set({ Height: '171 cm' }, TOKEN);
  analyticsModule.setOnce({ Gender: 'M', Language: 'en' }, TOKEN);
  analyticsModule.identify('u2', TOKEN);
  analyticsModule.set({ Gender: 'M' }, TOKEN);
  expect(analyticsRecord.people).toEqual({
    u1: { Height: '171 cm', Gender: 'F', Language: 'en' },
    u2: { Gender: 'M' },
  });
});

test('memory is bounded, and a flush empties the queue only', () => {
  for (let i = 0; i < 1005; i++) analyticsModule.track(`E${i}`, TOKEN);
  expect(analyticsRecord.events).toHaveLength(1000);
  expect(analyticsRecord.events[0].name).toBe('E5');
  expect(analyticsRecord.queue).toHaveLength(1000);
  analyticsModule.flush(TOKEN);
  expect(analyticsRecord.queue).toEqual([]);
  expect(analyticsRecord.events).toHaveLength(1000);
});
