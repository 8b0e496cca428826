import { render, screen } from '@testing-library/react-native';
import { G } from 'react-native-svg';
import { Icon } from './Icon';

/** What is drawn without a matrix keeps the last one on an iPhone. */
test('an arrow points where its name says, also after another one', () => {
  const cosine = () =>
    screen
      .UNSAFE_getAllByType(G)
      .at(-1)
      ?.findByType('RNSVGGroup' as never).props.matrix?.[0];
  const { rerender } = render(<Icon name="arrow-up" />);
  expect(cosine()).toBe(-1);
  rerender(<Icon name="arrow-down" />);
  expect(cosine()).toBe(1);
});
