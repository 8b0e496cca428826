import { act, fireEvent, screen } from '@testing-library/react-native';
import { renderIn } from '#/testing/AppFrame';
import { createTestApp } from '#/testing/testApp';
import { GoalChangeCard } from './GoalEditor';

test.each([
  [['Save'], 8000],
  [['Increase', 'Save'], 8250],
])('%j goes on from the goal that has been typed last', (buttons, saved) => {
  const save = jest.fn();
  renderIn(createTestApp(), <GoalChangeCard currentValue={800} submitExerciseGoal={save} discardExerciseGoal={save} />);
  act(() => {
    fireEvent.changeText(screen.getByTestId(/EXERCISE_ENTER_GOAL/), '8000');
    for (const name of buttons) fireEvent.press(screen.getByRole('button', { name }));
  });
  expect(save.mock.calls).toEqual([[saved]]);
});
