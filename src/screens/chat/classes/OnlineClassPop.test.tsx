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

const press = async (name: string) => {
  await act(() => delay(1000));
  fireEvent.press(screen.getByRole('button', { name }));
  await act(settled);
};

/** At the question for the address. */
async function chooseSession() {
  const { say, start, ...phone } = chatPhone();
  say('', classNotice('class-cooking', 'class-cooking'));
  await start();
  onRouteChanged('Home');
  renderIn(phone.app, <ModalComponent />);
  fireEvent.press(screen.getAllByRole('radio')[0]);
  await press('Sign up now');
  fireEvent.changeText(screen.getByLabelText('Email'), 'james@home.org ');
  return phone;
}

test('a sign-up off line is told to have failed, and can be tried again', async () => {
  const { app, patient } = await chooseSession();
  act(() => setOnline(app, false));
  await press('Submit');
  screen.getByText('Submit Failed');
  act(() => setOnline(app, true));
  await press('Submit');
  expect(classesOf(patient).enrolled.size).toBe(1);
});

test('a busy phone signs up with the address as it was typed last', async () => {
  const { app, patient } = await chooseSession();
  act(() => {
    fireEvent.changeText(screen.getByLabelText('Email'), 'james@work.org');
    fireEvent.press(screen.getByRole('button', { name: 'Submit' }));
  });
  await act(settled);
  expect([app.store.getState().userProfile.email, classesOf(patient).enrolled.size]).toEqual(['james@work.org', 1]);
});

test('a class whose sign-up arrives while the patient looks elsewhere is offered no more', async () => {
  const { backend, patient } = await chooseSession();
  const letGo = backend.faults.hold('enroll');
  await press('Submit');
  for (const page of ['Chat', 'Home'] as const) act(() => onRouteChanged(page));
  letGo();
  await act(settled);
  expect(classesOf(patient).enrolled.size).toBe(1);
  expect(screen.queryByRole('button', { name: 'Sign up now' })).toBeNull();
});
