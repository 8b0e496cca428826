import { fireEvent, screen } from '@testing-library/react-native';
import { SafeModal } from '#/components/dialogs/SafeModal';
import { renderIn } from '#/testing/AppFrame';
import { createTestApp } from '#/testing/testApp';
import { HomeStateProvider } from '../homeState';
import { AppRatingComponent } from './AppRatingComponent';

const FIELD = 'react-native/Libraries/Components/TextInput/TextInput';
const PHONES_FIELD = 'react-native/Libraries/Components/TextInput/RCTMultilineTextInputNativeComponent';
const mockSetText = jest.fn();
jest.mock(FIELD, () => jest.requireActual(FIELD));
jest.mock(PHONES_FIELD, () => ({
  ...jest.requireActual(PHONES_FIELD),
  Commands: { setTextAndSelection: (_field: unknown, _event: number, text: string) => mockSetText(text) },
}));

test('nothing touches what is being typed: an iPhone would never offer the Chinese words for it', () => {
  const app = createTestApp();
  app.store.dispatch({ type: 'APP_RATING::DO_REQUEST_FEEDBACK' });
  renderIn(
    app,
    <HomeStateProvider>
      <SafeModal>
        <AppRatingComponent />
      </SafeModal>
    </HomeStateProvider>,
  );
  const field = screen.getByLabelText('Please tell us how we can improve');
  fireEvent(field, 'change', { nativeEvent: { text: 'n', eventCount: 1 } });
  expect(mockSetText.mock.calls).toEqual([]);
});
