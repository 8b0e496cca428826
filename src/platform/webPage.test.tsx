import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { Text } from 'react-native';
import { WebPage } from './webPage';

interface MockProps {
  source: { html: string };
  onContentProcessDidTerminate?(): void;
}

/** A press stands for the phone that takes the page's memory. */
function MockWebView({ source, onContentProcessDidTerminate }: MockProps) {
  const [isWhite, setWhite] = useState(false);
  const drop = () => {
    setWhite(true);
    onContentProcessDidTerminate?.();
  };
  return <Text onPress={drop}>{isWhite ? '' : source.html}</Text>;
}
jest.mock('react-native-webview', () => ({ WebView: (props: MockProps) => <MockWebView {...props} /> }));

test('a page that the phone has dropped while the app was away comes back', () => {
  render(<WebPage html="Consent form" />);
  fireEvent.press(screen.getByText('Consent form'));
  screen.getByText('Consent form');
});
