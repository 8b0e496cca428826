import { useState } from 'react';
import { onRouteChanged } from '#/navigation/navService';
import type { RouteParams } from '#/navigation/routes';
import type { ScreenProps } from '#/navigation/screenProps';
import { ChatScreen } from '#/screens/chat/ChatScreen';
import type { AppServices } from '#/store/services';
import { renderIn } from './AppFrame';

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
