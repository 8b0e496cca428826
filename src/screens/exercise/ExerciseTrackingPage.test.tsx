import { act, fireEvent, screen } from '@testing-library/react-native';
import { logout } from '#/auth/authSlice';
import { loadPrograms } from '#/features/carePlan/carePlanSlice';
import { shownAlerts } from '#/platform/doubles/alert';
import { openPages, settle, startClock } from '#/testing/resultsTesting';
import { ExerciseTrackingPage } from './ExerciseTrackingPage';

beforeEach(() => startClock());
afterEach(() => jest.useRealTimers());

test.each([
  ['loses the network', true, [{ title: 'Network error' }]],
  ['signs out', false, []],
])('who %s while tracking is being switched off is told of that alone', async (_, stays, alerts) => {
  const { backend, dispatch } = openPages({ Home: ExerciseTrackingPage, username: 'walter' });
  act(() => void dispatch(loadPrograms(true)));
  await settle();
  shownAlerts.length = 0;
  const release = backend.faults.hold('exercise-goal');
  if (stays) backend.faults.add({ kind: 'drop', path: 'exercise-goal' });
  fireEvent.press(screen.getByRole('switch', { name: 'Activate', checked: true }));
  await settle();
  if (!stays) act(() => void dispatch(logout()));
  await settle();
  release();
  await settle(3000);
  expect(shownAlerts).toMatchObject(alerts);
});
