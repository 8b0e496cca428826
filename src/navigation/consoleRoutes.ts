import { navigate, rootRoutes } from './navService';
import type { NavigationTarget } from './routes';

interface RouteTree {
  index?: number;
  routes: { name: string; state?: RouteTree }[];
}

declare global {
  interface HalvoraConsole {
    /** Opens a route as it is: a page that shows what was chosen before it finds nothing chosen. */
    open?(target: NavigationTarget): void;
    /** The route in front, behind the navigators that it lies in. */
    where?(): string[];
  }
}

function pathOf(tree: RouteTree | undefined): string[] {
  const route = tree?.routes.at(tree.index ?? -1);
  return route ? [route.name, ...pathOf(route.state)] : [];
}

/** For development builds: a way to every screen from the browser's console. */
export function addRoutesToConsole() {
  if (!globalThis.halvora) return;
  globalThis.halvora.open = navigate;
  globalThis.halvora.where = () => pathOf({ routes: rootRoutes() });
}
