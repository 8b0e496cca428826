import { act, fireEvent, screen } from '@testing-library/react-native';
import { StepSlider } from '#/components/inputs/StepSlider';
import { removeEmoji } from '#/lib/removeEmoji';
import { resetStorage, storage } from '#/platform/doubles/storage';
import { renderWithStore } from '#/testing/componentsTesting';
import { AboutScreen } from './AboutScreen';
import { LanguagesScreen } from './LanguagesScreen';
import { addressText, phoneText } from './profileTexts';

beforeEach(() => resetStorage());

test('however fast the slider is pulled, it reports each step once and ends where the finger does', () => {
  const reported: number[] = [];
  const slider = (position: number) => (
    <StepSlider label="Size" steps={5} position={position} onChange={(next) => reported.push(next)} />
  );
  const { rerender } = renderWithStore(slider(1));
  const touch = (event: string, pageX: number) => {
    fireEvent(screen.getByLabelText('Size'), event, { nativeEvent: { pageX, locationX: pageX - 50 } });
    rerender(slider(reported.at(-1) ?? 1));
  };
  fireEvent(screen.getByRole('adjustable'), 'layout', { nativeEvent: { layout: { width: 228 } } });

  touch('responderGrant', 50 + 64);
  for (const x of [114, 118, 160, 164, 400, 410]) touch('responderMove', x);
  expect(reported).toEqual([2, 4]);
  touch('responderMove', -20);
  expect(reported).toEqual([2, 4, 0]);
});

test('during a video visit the language stays as it is', () => {
  renderWithStore(<LanguagesScreen />, { videoMeeting: { meetingStatus: 2 }, appOnboarding: {} });
  expect(screen.getByText(/Can not change app language/)).toBeTruthy();
});

test.each([
  ['2.0.1', '2.0.1'],
  [undefined, null],
])('the newest version %s counts as seen once the page has shown', async (latestVersion, seen) => {
  renderWithStore(<AboutScreen />, { rememberMe: { latestVersion }, deviceInfo: { readableVersion: '1.0' } });
  await act(async () => {});
  expect(await storage.getItem('lastViewedVersion')).toBe(seen);
});

test.each([
  [phoneText([{ number: '5550100001' }]), '(555) 010-0001'],
  [phoneText([{ number: '555-0100-1' }]), '(555) 010-01'],
  [phoneText([{ number: '+4930123456' }]), '+4930123456'],
  [phoneText([]), undefined],
  [addressText([{ streetName: 'Main St', city: null, postCode: '62701' }]), 'Main St  62701'],
  [addressText({ streetName: 'Main St', city: 'Springfield', postCode: '62701' }), 'Main St Springfield 62701'],
  [addressText('1 Main St'), '1 Main St'],
  [addressText([]), null],
  [removeEmoji('José 😀 Núñez-Ruiz ☀'), 'José  Núñez-Ruiz '],
])('the profile shows %p', (shown, expected) => {
  expect(shown).toBe(expected);
});
