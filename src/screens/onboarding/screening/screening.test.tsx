import { act, fireEvent, screen } from '@testing-library/react-native';
import { navigate } from '#/navigation/navService';
import { openPages, pressBack, startClock, tap, tapTogether } from '#/testing/resultsTesting';

beforeEach(() => startClock());
afterEach(() => jest.useRealTimers());

test('every answer counts that a busy phone tells together with "Next"', async () => {
  const { app } = openPages();
  await act(async () => navigate({ routeName: 'SelfAssignment', params: { visitId: 'v', reviewStatus: 0 } }));
  await tap('Others');
  await tapTogether('Blood oxygen control', 'Glucose management', 'Next');
  await tap('Neither');
  await tapTogether('Diabetes', 'Next');

  const years = screen.getByLabelText(/How many years/);
  fireEvent.changeText(years, '1');
  act(() => {
    fireEvent.changeText(years, '12');
    fireEvent.press(screen.getByText('Next'));
  });
  for (const text of ['Skip', 'Skip']) await tap(text);
  await tapTogether('Diet', 'Insulin Medication', 'Next');
  expect(app.store.getState().selfAssignment.assignmentStatus.v).toMatchObject({
    areasOfImprovement: ['BLOOD_GLUCOSE_MANAGEMENT', 'BLOOD_OXYGEN_CONTROL', 'OTHERS'],
    diabetesAns: 'DIABETES',
    evaluations: [{ yearsWithCondition: '12', treatments: ['Diet', 'Insulin Medication'] }],
  });
});

test('back from the review, the last question shows its answer as it was changed there', async () => {
  const { app } = openPages();
  await act(async () => navigate({ routeName: 'SelfAssignment', params: { visitId: 'v', reviewStatus: 0 } }));
  for (const text of ['Others', 'Next', 'High Cholesterol', 'Next', 'Edit', 'Kidney Disease', 'Done']) await tap(text);
  await pressBack();
  await tap('Next');
  const { otherAreaAns } = app.store.getState().selfAssignment.assignmentStatus.v;
  expect(otherAreaAns).toEqual(['HIGH_CHOLESTEROL', 'CHRONIC_KIDNEY_DISEASE']);
});
