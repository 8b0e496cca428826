import { fireEvent, screen } from '@testing-library/react-native';
import { renderWithStore } from '#/testing/componentsTesting';
import { Text } from '../Text';
import { ConfirmModalBody } from './ConfirmModalBody';
import { ErrorMessagePopup } from './ErrorMessagePopup';
import { MessageModalBody } from './MessageModalBody';
import { NoticePopupCard } from './NoticePopupCard';

const Extra = () => <Text>extra</Text>;

test.each([
  ['a component', Extra, true],
  ['an element', <Extra key="extra" />, true],
  ['nothing', undefined, false],
  ['something else', { title: 'extra' } as never, false],
])('a question takes %s as its body', (_kind, BodyComponent, shown) => {
  renderWithStore(<ConfirmModalBody BodyComponent={BodyComponent} negativeLabel="No" positiveLabel="Yes" />);
  expect(screen.queryAllByText('extra')).toHaveLength(shown ? 1 : 0);
});

test('each button of a question runs its own action', () => {
  const answers: string[] = [];
  renderWithStore(
    <ConfirmModalBody
      negativeLabel="No"
      positiveLabel="Yes"
      onNegativePress={() => answers.push('no')}
      onPositivePress={() => answers.push('yes')}
    />,
  );
  fireEvent.press(screen.getByText('Yes'));
  fireEvent.press(screen.getByText('No'));
  expect(answers).toEqual(['yes', 'no']);
});

test('a pop-up button without a label has the default one, and does nothing while disabled', () => {
  const onPress = jest.fn();
  const popups = (disabled: boolean) => (
    <>
      <MessageModalBody labelText="" hideButton={disabled} onPress={onPress} />
      <ErrorMessagePopup labelText="" disabled={disabled} onPress={onPress} />
      <NoticePopupCard labelText="" disabled={disabled} onPress={onPress} />
    </>
  );
  const { rerender } = renderWithStore(popups(false));
  for (const label of [...screen.getAllByText('OK'), screen.getByText('Got it')]) fireEvent.press(label);
  expect(onPress).toHaveBeenCalledTimes(3);

  rerender(popups(true));
  for (const label of [...screen.getAllByText('OK'), screen.getByText('Got it')]) fireEvent.press(label);
  expect(onPress).toHaveBeenCalledTimes(3);
});

test("an error's own body takes the place of its description", () => {
  renderWithStore(<ErrorMessagePopup description="plain" body={() => <Extra />} />);
  expect(screen.getByText('extra')).toBeTruthy();
  expect(screen.queryByText('plain')).toBeNull();
});
