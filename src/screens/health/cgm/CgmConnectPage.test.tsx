import { act, screen } from '@testing-library/react-native';
import { callbackUrlOf } from '#/features/health/cgmLink';
import { navigate } from '#/navigation/navService';
import { shownPage } from '#/platform/doubles/webPage';
import { openPages, pressBack, settle, startClock, tap } from '#/testing/resultsTesting';

const FAILED = /^Looks like the authorization of your Dexcom device is failed/;

beforeEach(() => startClock());
afterEach(() => jest.useRealTimers());

async function openVendor() {
  const pages = openPages({ username: 'eli' });
  await act(async () => navigate('CGMConnect'));
  await tap('Authorize');
  return pages;
}

test('a sign-in whose next page can’t be loaded can be begun again', async () => {
  await openVendor();
  act(() => shownPage()?.fail());
  await settle();
  screen.getByText(FAILED);
  await tap('Authorize');
  expect(shownPage()).not.toBeNull();
});

test('once the vendor has answered, the page under it may fail', async () => {
  const { app, backend } = await openVendor();
  const release = backend.faults.hold('partner-callback');
  act(() => void shownPage()?.follow(`${callbackUrlOf(app.store.getState())}?code=1`));
  act(() => shownPage()?.fail());
  await settle();
  expect(screen.queryByText(FAILED)).toBeNull();
  release();
  await settle();
  screen.getByText(FAILED);
});

test('the answer waits for the way back from the chat, whose place the list would take', async () => {
  const { app } = await openVendor();
  await act(async () => navigate('Chat'));
  act(() => void shownPage()?.follow(`${callbackUrlOf(app.store.getState())}?code=1`));
  await settle();
  expect(screen.queryByText(FAILED)).toBeNull();
  await pressBack();
  screen.getByText(FAILED);
});
