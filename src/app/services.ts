import type { BackendApi } from '#/api/backendApi';
import type { KnowledgeBase } from '#/devices/knowledgeBase';
import type { ServerEntry } from './environments';
import type { NavigationHandle } from './navService';
import type { Persistor } from './persistence';
import type { Store } from './store';

/** The app context: made once at start-up and kept by every slice. Members filled in later are seen by all. */
export interface AppServices {
  navigation: NavigationHandle;
  store: Store;
  knowledgeBase: KnowledgeBase;
  /** Empty until the persisted slices are back. */
  api: BackendApi | null;
  _switchToServer(server: ServerEntry): void;
  persistor: Persistor | null;
  /** Takes reports of errors that nobody is shown. */
  customBugsnagNotify?(message: string, metadata: object): void;
}
