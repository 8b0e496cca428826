import { act, fireEvent, screen } from '@testing-library/react-native';
import { renderIn } from '#/testing/AppFrame';
import { createTestApp } from '#/testing/testApp';
import { SigningForm } from './SigningForm';

test.each([
  ['as they were corrected last', ['S.N', 'S.M'], [['S.M.']]],
  ['never by half', ['S.N'], []],
])('the initials are signed %s, though a busy phone tells them together with "Submit"', (_, typed, signed) => {
  const sign = jest.fn();
  const others = { submitting: false, errorMessage: null, dismissErrorMessage: () => {}, heading: null };
  renderIn(createTestApp(), <SigningForm content="<p>Terms</p>" onPressSubmit={sign} {...others} />);
  fireEvent.press(screen.getByText('Sign'));
  const field = screen.getByLabelText('Please enter your initials below');
  fireEvent.changeText(field, 'SN');
  act(() => {
    for (const text of typed) fireEvent.changeText(field, text);
    fireEvent.press(screen.getByText('Submit'));
  });
  expect(sign.mock.calls).toEqual(signed);
});
