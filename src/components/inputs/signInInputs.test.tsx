import { act, fireEvent, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { Platform, TextInput } from 'react-native';
import { renderWithStore } from '#/testing/componentsTesting';
import { LoginCustomTextInput } from './LoginCustomTextInput';
import { ResendCountdown } from './ResendCountdown';
import { VerifyCodeInput } from './VerifyCodeInput';

beforeEach(() => jest.useFakeTimers({ now: 1_700_000_000_000 }));
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

function CodePage({ onCode }: { onCode: (code: string) => void }) {
  const [code, setCode] = useState('12');
  const change = (next: string) => {
    onCode(next);
    setCode(next);
  };
  return <VerifyCodeInput verifyCode={code} verifyCodeLength={4} onChangeText={change} />;
}

test('the code takes digits only, as many as it has cells', () => {
  const codes: string[] = [];
  renderWithStore(<CodePage onCode={(code) => codes.push(code)} />);
  const typeText = (text: string) => fireEvent.changeText(screen.UNSAFE_getByType(TextInput), text);

  for (const text of ['12a', '1 2', '123', '123456', '', '۴۲', '०९']) typeText(text);
  expect(codes).toEqual(['123', '1234', '', '42', '09']);
  typeText('90');
  expect(screen.getByText('9')).toBeTruthy();
  expect(screen.getAllByText(' ')).toHaveLength(2);
  // The input can't be seen, so a screen reader has to find the cells.
  expect(screen.getAllByLabelText('Verification code').at(-1)?.props.accessibilityValue.text).toBe('90');
});

test("a tap on the code brings Android's number pad back, which the back button takes without the focus", () => {
  jest.replaceProperty(Platform, 'OS', 'android');
  renderWithStore(<CodePage onCode={() => {}} />);
  const field = screen.UNSAFE_getByType(TextInput).instance;
  // As the phone's field does: a focus that is there already opens nothing.
  let isFocused = true;
  let isPadOpen = false;
  jest.spyOn(field, 'isFocused').mockImplementation(() => isFocused);
  jest.spyOn(field, 'blur').mockImplementation(() => {
    isFocused = false;
  });
  jest.spyOn(field, 'focus').mockImplementation(() => {
    isPadOpen ||= !isFocused;
    isFocused = true;
  });
  fireEvent.press(screen.getAllByLabelText('Verification code').at(-1)!);
  expect(isPadOpen).toBe(true);
});

describe('the countdown', () => {
  const line = (seconds: string) => `Resend after ${seconds} Seconds`;
  const countdown = (left: number | undefined, onTimeTick = jest.fn()) => (
    <ResendCountdown expiresAt={left === undefined ? undefined : 1_700_000_000_000 + left} onTimeTick={onTimeTick} />
  );

  test.each([
    [59_999, '59'],
    [9_500, '09'],
    [999, '00'],
    [61_200, '01'],
    [undefined, '--'],
  ])('with %p ms left shows %s', (left, seconds) => {
    renderWithStore(countdown(left));
    expect(screen.getByText(line(seconds))).toBeTruthy();
  });

  test('follows the clock, not the number of its frames, and ends once', () => {
    const onTimeTick = jest.fn();
    renderWithStore(countdown(60_000, onTimeTick));
    jest.setSystemTime(Date.now() + 45_000);
    act(() => jest.advanceTimersByTime(20));
    expect(screen.getByText(line('14'))).toBeTruthy();
    expect(onTimeTick).not.toHaveBeenCalled();

    act(() => jest.advanceTimersByTime(30_000));
    expect(screen.getByText(line('00'))).toBeTruthy();
    expect(onTimeTick).toHaveBeenCalledTimes(1);
  });

  test('waits for an expiry, and calls nobody once it is gone', () => {
    const onTimeTick = jest.fn();
    const view = renderWithStore(countdown(undefined, onTimeTick));
    act(() => jest.advanceTimersByTime(100));
    view.rerender(countdown(5_000, onTimeTick));
    act(() => jest.advanceTimersByTime(1_000));
    expect(screen.getByText(line('03'))).toBeTruthy();
    view.unmount();
    jest.advanceTimersByTime(10_000);
    expect(onTimeTick).not.toHaveBeenCalled();
  });
});

test('a password is masked until the patient asks to see it', () => {
  renderWithStore(<LoginCustomTextInput svg="password" type="password" testID="field" value="secret" />);
  const isMasked = () => screen.getByTestId('field').props.secureTextEntry;
  expect(isMasked()).toBe(true);
  fireEvent.press(screen.getByLabelText('Show password'));
  expect(isMasked()).toBe(false);
  fireEvent.press(screen.getByLabelText('Hide password'));
  expect(isMasked()).toBe(true);
});
