import { act } from '@testing-library/react-native';
import { navigate } from '#/navigation/navService';
import { openPages, startClock, tap, tapTogether } from '#/testing/resultsTesting';

beforeEach(() => startClock());
afterEach(() => jest.useRealTimers());

test('the clinic gets every symptom and how severe it is, though a busy phone hears it together with "Next"', async () => {
  const { app } = openPages();
  await act(async () => navigate('SymptomTracker'));
  await tap('Nausea');
  await tapTogether('Dizziness', 'Vomiting', 'Next');
  for (const text of ['Mild', 'Next', 'Mild', 'Next', 'Mild']) await tap(text);
  await tapTogether('Severe', 'Next');
  expect(app.store.getState().symptomForm.symptomsWithSeverity).toEqual({
    DIZZINESS: 'MILD',
    NAUSEA: 'MILD',
    VOMITING: 'SEVERE',
  });
});

test('a tap that a busy phone hears right after "Next" answers neither question', async () => {
  const { app } = openPages();
  await act(async () => navigate('SymptomTracker'));
  for (const text of ['Nausea', 'Dizziness', 'Next', 'Severe']) await tap(text);
  await tapTogether('Next', 'Moderate');
  for (const text of ['Next', 'Mild', 'Next']) await tap(text);
  expect(app.store.getState().symptomForm.symptomsWithSeverity).toEqual({ DIZZINESS: 'SEVERE', NAUSEA: 'MILD' });
});
