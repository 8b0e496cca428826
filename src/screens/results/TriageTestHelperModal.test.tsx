import { fireEvent, screen } from '@testing-library/react-native';
import { setValue } from '#/features/results/mockSlice';
import { renderWithStore } from '#/testing/componentsTesting';
import { TriageTestHelperModal } from './TriageTestHelperModal';

const mock = { isTesting: true, systolic: 0, diastolic: 0, arrhythmia: false };

test.each([
  ['30', '300', true],
  ['29', '80', false],
  ['120', '301', false],
  ['120', '', false],
])('a tester sets %s over %s: %p', (systolic, diastolic, isTaken) => {
  const { store } = renderWithStore(<TriageTestHelperModal />, { mock });
  const dispatch = jest.spyOn(store, 'dispatch');
  fireEvent.press(screen.getByText('Triage Test Helper'));
  fireEvent.changeText(screen.getByLabelText('SYS'), systolic);
  fireEvent.changeText(screen.getByLabelText('DIA'), diastolic);
  fireEvent.press(screen.getByText('DONE'));
  expect(dispatch.mock.calls).toEqual(isTaken ? [[setValue(Number(systolic), Number(diastolic))]] : []);
});

test('nobody else sees the helper', () => {
  renderWithStore(<TriageTestHelperModal />, { mock: { ...mock, isTesting: false } });
  expect(screen.queryByText('Triage Test Helper')).toBeNull();
});
