import { NavigationContext } from '@react-navigation/native';
import { act, render, screen } from '@testing-library/react-native';
import { NativeModules, Platform } from 'react-native';
import { changeAppState } from '#/platform/doubles/foreground';
import { coverablePage } from '#/testing/coverablePage';
import { DeviceSearchIndicator } from '../loading/DeviceSearchIndicator';
import { Text } from '../Text';
import { DialogHost } from './DialogHost';
import { SafeModal } from './SafeModal';
import { useIsSeen } from './useIsSeen';

const Seen = ({ name }: { name: string }) => <Text>{useIsSeen() ? name : `${name} unseen`}</Text>;

type Navigation = ReturnType<typeof coverablePage>['navigation'];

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
  const { navigation, cover } = coverablePage();
  const { rerender } = render(<App navigation={navigation} />);
  expect(told()).toEqual(['page']);
  cover(true);
  expect(told()).toEqual(['page unseen']);
  cover(false);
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
  const { navigation, cover } = coverablePage();
  cover(true);
  const { rerender } = render(<App navigation={navigation} />);
  rerender(<App navigation={navigation} dialog />);
  expect(told()).toEqual(['page unseen', 'dialog']);
});

test('what turns on an Android phone goes all the way round again after it was covered', () => {
  jest.replaceProperty(Platform, 'OS', 'android');
  const { startAnimatingNode, setAnimatedNodeValue } = NativeModules.NativeAnimatedModule as Record<string, jest.Mock>;
  const { navigation, cover } = coverablePage();
  render(
    <NavigationContext value={navigation}>
      <DeviceSearchIndicator />
    </NavigationContext>,
  );
  cover(true);
  setAnimatedNodeValue.mockClear();
  cover(false);
  const [[, node]] = startAnimatingNode.mock.calls.slice(-1);
  expect(setAnimatedNodeValue).toHaveBeenCalledWith(node, 0);
});
