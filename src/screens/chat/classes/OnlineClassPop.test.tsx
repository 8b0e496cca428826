import { act, fireEvent, screen } from '@testing-library/react-native';
import { delay } from '#/lib/utilities';
import { onRouteChanged } from '#/navigation/navService';
import { ModalComponent } from '#/screens/home/popups/ModalComponent';
import { renderIn } from '#/testing/AppFrame';
import { chatPhone } from '#/testing/chatTesting';
import { settled } from '#/testing/localBackend';
import { setOnline } from '#/testing/measurementsTesting';
import { classesOf } from '../../../../local-backend/domains/chat/classes';
import { classNotice } from '../../../../local-backend/domains/chat/seed';

test('a sign-up off line is told to have failed, and can be tried again', async () => {
  const { app, patient, say, start } = chatPhone();
  say('', classNotice('class-cooking', 'class-cooking'));
  await start();
  onRouteChanged('Home');
  renderIn(app, <ModalComponent />);
  const press = async (name: string) => {
    await act(() => delay(1000));
    fireEvent.press(screen.getByRole('button', { name }));
    await act(settled);
  };
  fireEvent.press(screen.getAllByRole('radio')[0]);
  await press('Sign up now');
  fireEvent.changeText(screen.getByLabelText('Email'), 'james@home.org ');
  act(() => setOnline(app, false));
  await press('Submit');
  screen.getByText('Submit Failed');
  act(() => setOnline(app, true));
  await press('Submit');
  expect(classesOf(patient).enrolled.size).toBe(1);
});
