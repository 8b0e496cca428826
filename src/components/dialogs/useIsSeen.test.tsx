import { NavigationContext } from '@react-navigation/native';
import { act, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { changeAppState } from '#/platform/doubles/foreground';
import { Text } from '../Text';
import { DialogHost } from './DialogHost';
import { SafeModal } from './SafeModal';
import { useIsSeen } from './useIsSeen';

type Navigation = ComponentProps<typeof NavigationContext>['value'];

/** A page that others can cover. */
function page() {
  let inFront = true;
  const listeners = new Set<() => void>();
  const navigation = {
    isFocused: () => inFront,
    addListener: (_: string, listener: () => void) => {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  } as unknown as Navigation;
  const cover = (covered: boolean) => {
    inFront = !covered;
    for (const listener of [...listeners]) listener();
  };
  return { navigation, cover };
}

const Seen = ({ name }: { name: string }) => <Text>{useIsSeen() ? name : `${name} unseen`}</Text>;

const App = ({ navigation, dialog = false }: { navigation: Navigation; dialog?: boolean }) => (
  <DialogHost>
    <NavigationContext value={navigation}>
      <Seen name="page" />
      <SafeModal visible={dialog}>
        <Seen name="dialog" />
      </SafeModal>
    </NavigationContext>
  </DialogHost>
);

const told = () =>
  screen.queryAllByText(/page|dialog/, { includeHiddenElements: true }).map(({ props }) => props.children);

test('a page is seen while no other page, no dialogue and no other app covers it', () => {
  const { navigation, cover } = page();
  const { rerender } = render(<App navigation={navigation} />);
  expect(told()).toEqual(['page']);
  act(() => cover(true));
  expect(told()).toEqual(['page unseen']);
  act(() => cover(false));
  for (const state of ['inactive', 'background'] as const) {
    act(() => changeAppState(state));
    expect(told()).toEqual(['page unseen']);
  }
  act(() => changeAppState('active'));
  rerender(<App navigation={navigation} dialog />);
  expect(told()).toEqual(['page unseen', 'dialog']);
  rerender(<App navigation={navigation} />);
  expect(told()).toEqual(['page']);
});

test('a dialogue that comes up over a page in front of its own is seen', () => {
  const { navigation, cover } = page();
  cover(true);
  const { rerender } = render(<App navigation={navigation} />);
  rerender(<App navigation={navigation} dialog />);
  expect(told()).toEqual(['page unseen', 'dialog']);
});
