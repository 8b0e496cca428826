import { act, fireEvent, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { trackWithProperties } from '#/analytics/client';
import { renderWithStore } from '#/testing/componentsTesting';
import { Text } from '../Text';
import { HeaderTextButton } from './headerButtons';
import { ThemeableHeader, type ThemeableHeaderProps } from './ThemeableHeader';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

jest.mock('#/analytics/client', () => ({ trackWithProperties: jest.fn() }));

const pressBackOn = (props: ThemeableHeaderProps) => {
  const navigation = { goBack: jest.fn(), dispatch: jest.fn(), getState: jest.fn() };
  renderWithStore(<ThemeableHeader back={{ title: 'Home' }} navigation={navigation} {...props} />);
  fireEvent.press(screen.getByLabelText('Go back'));
  // The button answers on the next display frame.
  act(() => jest.advanceTimersByTime(20));
  return navigation;
};

test('back reports the page and returns to the screen below', () => {
  expect(pressBackOn({ title: 'Privacy Policy' }).goBack).toHaveBeenCalledTimes(1);
  expect(trackWithProperties).toHaveBeenLastCalledWith('CLICK_BACK_BUTTON', {
    PROPERTIES_ON_PAGE: 'Privacy Policy',
  });
  pressBackOn({ initialRouteName: 'Timer' });
  expect(trackWithProperties).toHaveBeenLastCalledWith('CLICK_BACK_BUTTON', { PROPERTIES_ON_PAGE: 'Timer' });
});

test('a redirect takes the place of going back', () => {
  const redirectBack = jest.fn();
  const navigation = pressBackOn({ redirectBack, goBackKey: 'Chat-1' });
  expect(redirectBack).toHaveBeenCalledTimes(1);
  expect(navigation.goBack).not.toHaveBeenCalled();
  expect(navigation.dispatch).not.toHaveBeenCalled();
});

test('a key names the screen to go back from', () => {
  const { dispatch, goBack } = pressBackOn({ goBackKey: 'Chat-1' });
  expect(goBack).not.toHaveBeenCalled();
  expect(dispatch.mock.calls[0][0]({ key: 'stack-1' })).toMatchObject({
    type: 'GO_BACK',
    source: 'Chat-1',
    target: 'stack-1',
  });
});

test.each<[string, ThemeableHeaderProps]>([
  ['its own left side', { back: {}, headerLeft: () => <Text>Cancel</Text> }],
  ['no screen below', {}],
])('there is no back button with %s', (_case, props) => {
  renderWithStore(<ThemeableHeader title="Health" {...props} />);
  expect(screen.queryByLabelText('Go back')).toBeNull();
});

test('a long title takes an empty place beside it before it shrinks', () => {
  const title = 'Resultado de azúcar en la sangre '.repeat(5).trim();
  const sizes = [undefined, <HeaderTextButton key="button" label="Export" onPress={jest.fn()} />].map((headerRight) => {
    const { getByText, unmount } = renderWithStore(<ThemeableHeader title={title} headerRight={headerRight} />);
    const { fontSize } = StyleSheet.flatten(getByText(title).props.style);
    unmount();
    return fontSize;
  });
  expect(sizes[0]).toBeGreaterThan(sizes[1]);
});

test.each([
  ['重新拍攝', 1],
  ['Tomar otra vez', 2],
])('%s breaks between its words only', (label, lines) => {
  renderWithStore(<HeaderTextButton label={label} onPress={jest.fn()} />);
  expect(screen.getByText(label).props.numberOfLines).toBe(lines);
});

test('a double tap on a word counts once: the second half would leave the next page, too', () => {
  const cancel = jest.fn();
  renderWithStore(<HeaderTextButton label="Cancel" onPress={cancel} />);
  fireEvent.press(screen.getByText('Cancel'));
  fireEvent.press(screen.getByText('Cancel'));
  expect(cancel).toHaveBeenCalledTimes(1);
});
