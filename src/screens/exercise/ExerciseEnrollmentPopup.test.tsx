import { act } from '@testing-library/react-native';
import { loadPrograms } from '#/features/carePlan/carePlanSlice';
import { navigate } from '#/navigation/navService';
import { openPages, settle, startClock, tap } from '#/testing/resultsTesting';
import { ExerciseEnrollmentPopup } from './ExerciseEnrollmentPopup';

beforeEach(() => startClock());
afterEach(() => jest.useRealTimers());

test.each([
  ['Home', [['ExerciseOnBoardingTutorial']]],
  ['Chat', []],
] as const)('the wizard ends with %s in front: it opens %j', async (page, opened) => {
  const { app, dispatch } = openPages({ Home: ExerciseEnrollmentPopup, username: 'wendy' });
  act(() => void dispatch(loadPrograms(true)));
  await settle();
  for (const button of ['Accept', 'Connect']) await tap(button);
  await settle(3000);
  await tap('Next');
  await act(async () => navigate(page));
  const open = jest.spyOn(app.navigation, 'navigate');
  await settle(3000);
  expect(open.mock.calls).toEqual(opened);
});
