import { act, fireEvent, screen } from '@testing-library/react-native';
import { TimerOffer } from '#/screens/results/sugar/leavingCards';
import { renderIn } from '#/testing/AppFrame';
import { createTestApp } from '#/testing/testApp';
import { TimerPage } from './TimerPage';

const ignore = () => {};

test.each([
  ['page', () => <TimerPage />],
  ['offer', () => <TimerOffer onDone={ignore} />],
])('the %s starts the time that was set right before', (_name, draw) => {
  const app = createTestApp();
  renderIn(app, draw());
  act(() => {
    for (const name of ['Hours +', 'Minutes +', 'Start Timer']) fireEvent.press(screen.getByRole('button', { name }));
  });
  const [{ expiresAt }] = Object.values(app.store.getState().notifications.timers);
  expect(Math.round((expiresAt - Date.now()) / 60_000)).toBe(210);
});
