import type { StackHeaderProps } from '@react-navigation/stack';
import type { ComponentType, ReactNode } from 'react';

export type HeaderBuilder = (props: StackHeaderProps) => ReactNode;

/** One line of the route tables. */
export interface PatientRoute {
  /** Loads the screen when it is first opened: `() => require('#/screens/home/TimerPage').TimerPage`. */
  screen?: () => ComponentType;
  /** Without one the screen has the whole window. */
  header?: HeaderBuilder;
  /** Swiping back; on unless it would lose something. */
  gesture?: false;
  presentation?: 'modal';
}

/** By route name, in the order of registration. */
export type RouteTable = Record<string, PatientRoute>;

export const paramsOf = <P extends object>(route: { params?: object }): Partial<P> => route.params ?? {};
