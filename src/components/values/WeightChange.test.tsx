import { render, screen } from '@testing-library/react-native';
import { WeightChange } from './WeightChange';

test.each([
  [1.2, 'Rising'],
  [-1.2, 'Falling'],
  [0, 'Steady'],
])('a screen reader tells which way a weight has changed by %d', (value, words) => {
  render(<WeightChange value={value} />);
  screen.getByRole('img', { name: words });
});
