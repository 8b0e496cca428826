import { fireEvent, screen } from '@testing-library/react-native';
import { renderWithStore } from '#/testing/componentsTesting';
import { Pressable, Text, TouchableOpacity } from '../Text';
import { PillButton } from './PillButton';

/** The control, the pause before the tap, and how far to the right it lands. */
type Tap = [control: string, pause: number, x?: number];

let clock = 0;

test.each<[string, Tap[], string[]]>([
  [
    'what came under the finger drops the second tap',
    [
      ['key', 0],
      ['wide', 120, 8],
      ['link', 380],
    ],
    ['key'],
  ],
  [
    'a backdrop counts as a control',
    [
      ['backdrop', 0],
      ['key', 200],
    ],
    ['backdrop'],
  ],
  [
    'after a pause it is a tap of its own',
    [
      ['key', 0],
      ['wide', 700],
    ],
    ['key', 'wide'],
  ],
  [
    'a quick tap elsewhere acts',
    [
      ['key', 0],
      ['wide', 50, 45],
      ['link', 50],
    ],
    ['key', 'wide', 'link'],
  ],
  [
    'a key takes every tap',
    [
      ['key', 0],
      ['key', 90],
      ['key', 90],
    ],
    ['key', 'key', 'key'],
  ],
  [
    'a wide button takes one',
    [
      ['wide', 0],
      ['wide', 500],
      ['wide', 500],
    ],
    ['wide', 'wide'],
  ],
  ['a busy button takes none', [['busy', 0]], []],
])('%s', (_case, taps, expected) => {
  const pressed: string[] = [];
  const control = (name: string) => ({ testID: name, onPress: () => pressed.push(name) });
  renderWithStore(
    <>
      <TouchableOpacity {...control('key')} />
      <Pressable {...control('backdrop')} />
      <Text {...control('link')} />
      <PillButton label="Submit" {...control('wide')} />
      <PillButton label="Send" busy {...control('busy')} />
    </>,
  );
  clock += 10_000;
  for (const [name, pause, x = 0] of taps) {
    clock += pause;
    fireEvent.press(screen.getByTestId(name), { timeStamp: clock, nativeEvent: { pageX: 100 + x, pageY: 500 } });
  }
  expect(pressed).toEqual(expected);
});
