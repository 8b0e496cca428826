import { NavigationContainer, type ParamListBase } from '@react-navigation/native';
import { render } from '@testing-library/react-native';
import type { ComponentProps, ReactElement } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider, type ProviderProps } from 'react-redux';
import { DialogHost } from '#/components/dialogs/DialogHost';
import type { Store } from '#/store/store';

const SCREEN = { frame: { x: 0, y: 0, width: 390, height: 844 }, insets: { top: 0, left: 0, right: 0, bottom: 0 } };

type FrameProps = ComponentProps<typeof NavigationContainer<ParamListBase>> & { store: Store<unknown> };

/** What the app has around its pages. The other properties go to the navigation container. */
export const AppFrame = ({ store, children, ...container }: FrameProps) => (
  <Provider store={store as unknown as ProviderProps['store']}>
    <SafeAreaProvider initialMetrics={SCREEN}>
      <NavigationContainer {...container}>
        <DialogHost>{children}</DialogHost>
      </NavigationContainer>
    </SafeAreaProvider>
  </Provider>
);

export const renderIn = ({ store }: Pick<FrameProps, 'store'>, element: ReactElement) =>
  render(element, { wrapper: ({ children }) => <AppFrame store={store}>{children}</AppFrame> });
