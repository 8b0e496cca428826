import type { ComponentType } from 'react';
import { useAppState } from '#/store/useStore';

interface GuardProps {
  /** Goes before the name that the guard was made with. */
  routeName?: string;
}

/**
 * Makes a screen exist only while its route is the current one. Navigators build tabs early and keep covered screens;
 * a guarded screen starts its loads when the patient comes to it, each time anew.
 */
export const preventEarlyMounting =
  () =>
  <P extends object>(Screen: ComponentType<P>, guardedRoute?: string) =>
    function Guarded(props: P & GuardProps) {
      const currentRouteName = useAppState((state) => state.navService.currentRouteName);
      const routeName = props.routeName ?? guardedRoute;
      if (!routeName) throw new Error('[preventEarlyMounting] routeName can not be null');
      if (currentRouteName !== routeName) return null;
      return <Screen {...props} currentRouteName={currentRouteName} routeName={routeName} />;
    };
