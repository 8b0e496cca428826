import type { StackHeaderProps } from '@react-navigation/stack';
import type { ComponentType, ReactNode } from 'react';
import type { RouteName } from '#/navigation/routes';
import type { ScreenProps } from '#/navigation/screenProps';

export type HeaderBuilder = (props: StackHeaderProps) => ReactNode;

/** One line of the route tables. */
export interface PatientRoute<N extends RouteName> {
  /**
   * Loads the screen when it is first opened: `areas.chat.screen((pages) => pages.ChatScreen)`, or, for one that must
   * never wait for the network, `() => (require('…') as typeof import('…')).TimerPage`.
   */
  screen: () => ComponentType<ScreenProps<N>>;
  /** Without one the screen has the whole window. */
  header?: HeaderBuilder;
  /** Swiping back; on unless it would lose something. */
  gesture?: false;
  presentation?: 'modal';
}

/** By route name, in the order of registration. */
export type RouteTable = { [N in RouteName]?: PatientRoute<N> };
