import type { StackNavigationProp } from '@react-navigation/stack';
import type { RouteName, RouteParams } from './routes';

export type ScreenNavigation<N extends RouteName = RouteName> = Pick<
  StackNavigationProp<RouteParams>,
  | 'navigate'
  | 'push'
  | 'replace'
  | 'goBack'
  | 'pop'
  | 'popToTop'
  | 'dispatch'
  | 'addListener'
  | 'isFocused'
  | 'canGoBack'
  | 'getState'
  | 'setOptions'
> & { setParams(params: Partial<NonNullable<RouteParams[N]>>): void };

/** What the navigator gives the screen of this route. */
export interface ScreenProps<N extends RouteName> {
  navigation: ScreenNavigation<N>;
  route: { key: string; name: N; params: RouteParams[N] };
}

/** For headers and widgets, which are handed a route without its name: `paramsOf<'Feedback'>(route)`. */
export const paramsOf = <N extends RouteName>(route: { params?: object }) =>
  (route.params ?? {}) as Partial<NonNullable<RouteParams[N]>>;
