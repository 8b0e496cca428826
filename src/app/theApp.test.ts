import { setTopLevelNavigator } from '#/navigation/navService';
import { app, startOnce } from './theApp';

test('the loading screen goes, however late a slow phone’s navigator is', async () => {
  for (const method of ['log', 'debug'] as const) jest.spyOn(console, method).mockImplementation();
  jest.useFakeTimers();
  startOnce(async () => {});
  await jest.advanceTimersByTimeAsync(5000);
  const dispatch = jest.fn();
  setTopLevelNavigator({ dispatch } as unknown as Parameters<typeof setTopLevelNavigator>[0]);
  await jest.advanceTimersByTimeAsync(0);
  expect(dispatch).toHaveBeenCalledWith(expect.objectContaining({ payload: { name: 'GuestMode' } }));
  app.persistor?.stop();
});
