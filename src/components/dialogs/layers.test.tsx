import { NavigationContext } from '@react-navigation/native';
import { act, render, screen } from '@testing-library/react-native';
import { pressHardwareBack } from '#/platform/doubles/phone';
import { Text } from '../Text';
import { DialogHost } from './DialogHost';
import { DIALOG_MOTION } from './dialogStore';
import { SafeModal } from './SafeModal';

const closed: string[] = [];
interface Shown {
  alert?: boolean;
  question?: boolean;
  sheet?: boolean;
}
const listeners: Record<string, Set<() => void>> = { focus: new Set(), blur: new Set() };
let focused = true;
const navigation = {
  isFocused: () => focused,
  addListener: (name: string, l: () => void) => {
    listeners[name].add(l);
    return () => listeners[name].delete(l);
  },
};
const setFocused = (v: boolean) =>
  act(async () => {
    focused = v;
    for (const l of [...listeners[v ? 'focus' : 'blur']]) l();
  });

const Page = ({ alert, question, sheet }: Shown) => (
  <DialogHost>
    <Text>page</Text>
    <SafeModal animationType="none" visible={alert ?? false} isAlert onRequestClose={() => closed.push('alert')}>
      <Text>alert</Text>
    </SafeModal>
    <NavigationContext.Provider value={navigation as never}>
      <SafeModal animationType="fade" visible={question ?? false} onRequestClose={() => closed.push('question')}>
        <Text>question</Text>
      </SafeModal>
      <SafeModal animationType="fade" visible={sheet ?? false} onRequestClose={() => closed.push('sheet')}>
        <Text>sheet</Text>
      </SafeModal>
    </NavigationContext.Provider>
  </DialogHost>
);
const ALL = ['page', 'sheet', 'question', 'alert'];
const drawn = () => ALL.filter((text) => screen.queryByText(text, { includeHiddenElements: true }));
const told = () => ALL.filter((text) => screen.queryByText(text, { includeHiddenElements: false }));
const rest = () => act(async () => void (await jest.advanceTimersByTimeAsync(DIALOG_MOTION + 50)));
beforeEach(() => {
  jest.useFakeTimers();
  closed.length = 0;
  focused = true;
});
afterEach(() => jest.useRealTimers());

test('the back key asks what is on top, not what came last', async () => {
  const { rerender } = render(<Page alert />);
  await rest();
  rerender(<Page alert question />);
  await rest();
  expect(told()).toEqual(['alert']);
  pressHardwareBack();
  expect(closed).toEqual(['alert']);
});

test('two dialogues keep their order while a page covers them', async () => {
  const { rerender } = render(<Page sheet />);
  await rest();
  rerender(<Page sheet question />);
  await rest();
  expect(told()).toEqual(['question']);
  await setFocused(false);
  await rest();
  expect(told()).toEqual(['page']);
  await setFocused(true);
  await rest();
  expect(told()).toEqual(['question']);
});

test('one that ends behind a page does not show again', async () => {
  const { rerender } = render(<Page sheet />);
  await rest();
  await setFocused(false);
  await rest();
  expect(told()).toEqual(['page']);
  rerender(<Page />);
  expect(told()).toEqual(['page']);
  expect(drawn()).toEqual(['page']);
});
