import { act } from '@testing-library/react-native';
import { navigate } from '#/navigation/navService';
import { openPages, pressBack, startClock, tap } from '#/testing/resultsTesting';

beforeEach(() => startClock());
afterEach(() => jest.useRealTimers());

test('back from the review, the last question shows its answer as it was changed there', async () => {
  const { app } = openPages();
  await act(async () => navigate({ routeName: 'SelfAssignment', params: { visitId: 'v', reviewStatus: 0 } }));
  for (const text of ['Others', 'Next', 'High Cholesterol', 'Next', 'Edit', 'Kidney Disease', 'Done']) await tap(text);
  await pressBack();
  await tap('Next');
  const { otherAreaAns } = app.store.getState().selfAssignment.assignmentStatus.v;
  expect(otherAreaAns).toEqual(['HIGH_CHOLESTEROL', 'CHRONIC_KIDNEY_DISEASE']);
});
