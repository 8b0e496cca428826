import { act, fireEvent, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { renderWithStore } from '#/testing/componentsTesting';
import { ThemeableTabBar, type ThemeableTabBarProps } from './ThemeableTabBar';

const routes = ['Home', 'Health', 'Education', 'Settings'].map((name) => ({ key: name, name }));
const descriptors = Object.fromEntries(routes.map(({ key }) => [key, { options: { tabBarLabel: key } }]));

function drawBar(props: Partial<ThemeableTabBarProps> = {}) {
  const calls: string[] = [];
  const tabs = {
    state: { routes, index: 0 },
    descriptors,
    navigation: { navigate: (name: string) => calls.push(name) },
  } as unknown as ThemeableTabBarProps;
  renderWithStore(
    <ThemeableTabBar
      {...tabs}
      tabBarModalVisible={false}
      showTabBarModal={() => calls.push('show')}
      hideTabBarModal={() => calls.push('hide')}
      ModalContent={<Text>menu</Text>}
      isDischarge={false}
      hasNewArticles={false}
      shouldShowRedIndicator={false}
      readableVersion="1.32.0.1"
      {...props}
    />,
  );
  return calls;
}

const press = (id: string) => {
  fireEvent.press(screen.getByTestId(id));
  act(() => jest.advanceTimersByTime(20));
};

beforeEach(() => {
  jest.useFakeTimers();
});

afterEach(() => jest.useRealTimers());

test('a discharged patient has the tabs but not the plus button', () => {
  const calls = drawBar({ isDischarge: true });
  press('ID_PLUS');
  press('ID_SETTINGS');
  expect(calls).toEqual(['Settings']);
});

test('the sheet holds the menu and closes on its cross', () => {
  const calls = drawBar({ tabBarModalVisible: true });
  expect(screen.getByText('menu')).toBeTruthy();
  press('ID_PLUS_CLOSE');
  expect(calls).toEqual(['hide']);
});
