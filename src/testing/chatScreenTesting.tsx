import { render } from '@testing-library/react-native';
import { type ReactElement, useState } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider, type ProviderProps } from 'react-redux';
import { onRouteChanged } from '#/navigation/navService';
import type { RouteParams } from '#/navigation/routes';
import type { ScreenProps } from '#/navigation/screenProps';
import { ChatScreen } from '#/screens/chat/ChatScreen';
import type { AppServices } from '#/store/services';

const SCREEN = { frame: { x: 0, y: 0, width: 390, height: 844 }, insets: { top: 0, left: 0, right: 0, bottom: 0 } };

export const renderIn = ({ store }: AppServices, element: ReactElement) =>
  render(
    <Provider store={store as unknown as ProviderProps['store']}>
      <SafeAreaProvider initialMetrics={SCREEN}>{element}</SafeAreaProvider>
    </Provider>,
  );

/** Keeps the parameters as a navigator does, also while another route covers the chat. */
function ChatRoute({ given }: { given: RouteParams['Chat'] }) {
  const [params, setParams] = useState(given);
  const navigation = { setParams: (changes: object) => setParams({ ...params, ...changes }), goBack() {} };
  return (
    <ChatScreen
      navigation={navigation as ScreenProps<'Chat'>['navigation']}
      route={{ key: 'chat', name: 'Chat', params }}
    />
  );
}

export function openChat(app: AppServices, params?: RouteParams['Chat']) {
  onRouteChanged('Chat');
  return renderIn(app, <ChatRoute given={params} />);
}
