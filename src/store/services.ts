import type { ServerEntry } from '#/platform/environments';
import type { Persistor } from './persistence';
import type { Store } from './store';

/**
 * The app context: made once at start-up and kept by every slice. Members filled in later are seen by all. The navigation
 * service, the API object and the knowledge base declare their own members.
 */
export interface AppServices {
  store: Store;
  _switchToServer(server: ServerEntry): void;
  persistor: Persistor | null;
  /** Takes reports of errors that nobody is shown. */
  customBugsnagNotify?(message: string, metadata: object): void;
}
