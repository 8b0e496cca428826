/*
 * Asks one of two back ends, chosen by the `isHV` flag, whether the app has a newer version. The
 * product back end's request is shared between callers through the module's `underWay`, while the
 * GraphQL query is sent anew at each call. The two answers have different fields, so the result
 * type joins both and leaves all of them optional.
 */
import type { AppState } from '#/store/store';
import { type GraphQLClient, gql } from './transport/graphql';
import { sameSession } from './transport/openRequests';
import type { StateReader } from './transport/productBackend';
import { callProduct, memberId } from './transport/productBackend';
import type { Envelope } from './transport/request';

const UPGRADE_INFO = gql`
  query getAppUpgradeInfo($memberId: EID!, $currentVersion: String) {
    getAppUpgradeInfo(memberId: $memberId, currentVersion: $currentVersion) { msg appVersion upgradeFlag }
  }
`;

/** What the product back end says of the app's version. */
export interface AppVersionInfo {
  description?: string | null;
  title?: string | null;
  latestVersion?: string | null;
  forceUpdate?: boolean | null;
  hasOptionalUpdate?: boolean | null;
  hasNewerVersion?: boolean | null;
}

/** What the GraphQL back end says; a forced update never follows from it. */
interface UpgradeInfo {
  msg?: string | null;
  appVersion?: string | null;
  upgradeFlag?: unknown;
}

/**
 * Holds a request just while it is open; this is no cache of finished answers.
 */
let underWay: { answer: Promise<Envelope<AppVersionInfo>>; isSameSession(): boolean } | undefined;

/** Two slices ask as the patient's pages open: an answer that is on its way serves both. */
export function getAppVersionUpdateInfo(state: AppState) {
  // An answer is shared within one session alone. Callers that share it also share its failure.
  if (underWay?.isSameSession()) return underWay.answer;
  const request = { memberId: memberId(state), version: state.deviceInfo.version };
  const answer = callProduct<AppVersionInfo>(state, 'POST', '/app-version-config/status', request).finally(() => {
    // A request from another session may have replaced this one meanwhile. Without the comparison,
    // the older request on finishing would clear the newer one's entry, and the next caller would
    // send a duplicate.
    if (underWay?.answer === answer) underWay = undefined;
  });
  // The session is captured as the request goes out, for later callers to be compared with.
  underWay = { answer, isSameSession: sameSession() };
  return answer;
}

export const initializeAppVersionCheckAPI = (client: GraphQLClient, getState: StateReader) => ({
  async getAppUpgradeInfo(): Promise<AppVersionInfo & UpgradeInfo> {
    const state = getState();
    if (state.functionality.isHV) {
      const { data } = await getAppVersionUpdateInfo(state);
      // Without this check an answer lacking data would fail on the destructuring below with a
      // less telling error.
      if (!data) throw new Error('A version answer without data');
      const { description, title, latestVersion, forceUpdate, hasOptionalUpdate, hasNewerVersion } = data;
      return { description, title, latestVersion, forceUpdate, hasOptionalUpdate, hasNewerVersion };
    }
    const answer = await client.query<{ getAppUpgradeInfo: UpgradeInfo }>(
      UPGRADE_INFO,
      { memberId: state.auth.user.id, currentVersion: state.deviceInfo.version },
      'network-only',
    );
    const { msg, appVersion, upgradeFlag } = answer.getAppUpgradeInfo;
    return { msg, appVersion, upgradeFlag };
  },
});
