import { act, screen } from '@testing-library/react-native';
import { SectionList } from 'react-native';
import { delay } from '#/lib/utilities';
import { onRouteChanged } from '#/navigation/navService';
import type { ScreenProps } from '#/navigation/screenProps';
import { renderIn } from '#/testing/AppFrame';
import { chatPhone } from '#/testing/chatTesting';
import { settled } from '#/testing/localBackend';
import { classNotice } from '../../../../local-backend/domains/chat/seed';
import { OnlineClassPage } from './OnlineClassPage';

test('the search for older classes goes on while the end of the list stays in view', async () => {
  const { app, say, start } = chatPhone();
  say('', classNotice('class-cooking', 'class-cooking'));
  for (let count = 0; count < 80; count += 1) say('Well done!');
  await start();
  onRouteChanged('OnlineClass');
  renderIn(app, <OnlineClassPage {...({ navigation: {} } as ScreenProps<'OnlineClass'>)} />);
  await act(settled);
  act(() => screen.UNSAFE_getByType(SectionList).props.onEndReached());
  for (let page = 0; page < 4; page += 1) {
    await act(() => delay(500));
    await act(settled);
  }
  screen.getByRole('button', { name: 'Sign up now' });
});
