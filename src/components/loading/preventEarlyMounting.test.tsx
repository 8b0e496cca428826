import { screen } from '@testing-library/react-native';
import { useEffect } from 'react';
import type { RouteName } from '#/navigation/routes';
import { renderWithStore } from '#/testing/componentsTesting';
import { Text } from '../Text';
import { preventEarlyMounting } from './preventEarlyMounting';

const life: string[] = [];

function Chat({ patient }: { patient: string }) {
  useEffect(() => {
    life.push('load');
    return () => {
      life.push('leave');
    };
  }, []);
  return <Text>Chat of {patient}</Text>;
}

test('a guarded screen lives only while its route is the current one', () => {
  const Guarded = preventEarlyMounting()(Chat, 'Chat');
  const { setState } = renderWithStore(<Guarded patient="Ann" />, { navService: { currentRouteName: 'Home' } });
  const goTo = (currentRouteName: RouteName) => setState({ navService: { currentRouteName } });

  expect(life).toEqual([]);
  goTo('Chat');
  expect(screen.getByText('Chat of Ann')).toBeTruthy();
  goTo('Settings');
  goTo('Home');
  expect(screen.queryByText('Chat of Ann')).toBeNull();
  goTo('Chat');
  expect(life).toEqual(['load', 'leave', 'load']);
});

test('a guard without a route name is refused', () => {
  const Guarded = preventEarlyMounting()(Chat);
  jest.spyOn(console, 'error').mockImplementation(() => {});
  expect(() => renderWithStore(<Guarded patient="Ann" />)).toThrow('[preventEarlyMounting] routeName can not be null');
  renderWithStore(<Guarded patient="Ann" routeName="Chat" />, { navService: { currentRouteName: 'Chat' } });
  expect(screen.getByText('Chat of Ann')).toBeTruthy();
});
