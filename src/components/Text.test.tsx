import { act, screen } from '@testing-library/react-native';
import { AccessibilityInfo, Platform } from 'react-native';
import { renderWithStore } from '#/testing/componentsTesting';
import { PillButton } from './buttons/PillButton';
import { DialogHost } from './dialogs/DialogHost';
import { SafeModal } from './dialogs/SafeModal';
import { Pressable, Text } from './Text';

test.each([
  ['ios', true],
  // There the word would stay, in place of the button's own.
  ['android', undefined],
] as const)('on %s a button at work says that it is busy: %p', (system, busy) => {
  jest.replaceProperty(Platform, 'OS', system);
  renderWithStore(<PillButton label="Taken" busy />);
  expect(screen.getByRole('button').props.accessibilityState.busy).toBe(busy);
});

test('a phone says an alert as soon as no dialogue lies over it', () => {
  jest.useFakeTimers();
  const announce = jest.spyOn(AccessibilityInfo, 'announceForAccessibilityWithOptions').mockReset();
  const page = (isCovered: boolean) => (
    <DialogHost>
      <Text role="alert">Submit Failed</Text>
      <SafeModal visible={isCovered}>
        <Text role="heading">Please wait</Text>
      </SafeModal>
    </DialogHost>
  );
  const { rerender } = renderWithStore(page(true));
  act(() => jest.advanceTimersByTime(1000));
  expect(announce).not.toHaveBeenCalled();
  rerender(page(false));
  act(() => jest.advanceTimersByTime(1000));
  expect(announce.mock.calls.map(([words]) => words)).toEqual(['Submit Failed']);
  jest.useRealTimers();
});

test.each([
  [undefined, true],
  [false, false],
])('Android takes a screen reader’s click on a surface that is `accessible`: %p', (accessible, expected) => {
  jest.replaceProperty(Platform, 'OS', 'android');
  renderWithStore(<Pressable testID="surface" accessible={accessible} onPress={() => {}} />);
  const { focusable, tabIndex } = screen.getByTestId('surface', { includeHiddenElements: true }).props;
  // As `View` hands it on.
  expect(tabIndex === undefined ? focusable : !tabIndex).toBe(expected);
});
