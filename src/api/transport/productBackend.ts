import type { AppState } from '#/store/store';
import { type Method, requestMethod, requestMethodRaw } from './request';

/** The last part of a global id: "accounts:42" in Base64 gives "42". */
export const memberIdOf = (globalId: string | null | undefined) =>
  globalId ? (atob(globalId).split(':').pop() ?? '') : '';

export const memberId = (state: AppState) => memberIdOf(state.auth.user.id);

/** A part of a path can't be "." or "..", which address another path even when encoded: these are encoded twice. */
const encode = (value: string | number) =>
  encodeURIComponent(value).replace(/^\.{1,2}$/, (dots) => dots.replaceAll('.', '%252E'));

/** A path or query with every value in it encoded: path`/food-log/${id}`. */
export const path = (texts: TemplateStringsArray, ...values: (string | number)[]) =>
  texts.reduce((before, text, index) => before + encode(values[index - 1]) + text);

const requestTo = (state: AppState, method: Method, path: string, body?: unknown) => ({
  method,
  api: `${state.serverConfig.currentServer.hvRestUrlV2}/v1/hv${path}`,
  token: state.auth.sessionCredentials.sessionToken,
  body,
});

/** A call of the product back end in the patient's session. The path follows "/v1/hv". */
export const callProduct = <T = unknown>(state: AppState, method: Method, path: string, body?: unknown) =>
  requestMethod<T>(requestTo(state, method, path, body));

const contentRequestTo = (state: AppState, method: Method, path: string, body?: unknown) => {
  const { hvRestUrlV2, articlesRestUrl } = state.serverConfig.currentServer;
  const base = state.functionality.isHV ? hvRestUrlV2 : articlesRestUrl;
  return { ...requestTo(state, method, path, body), api: `${base}/v1/hv${path}` };
};

/** Articles and rewards have a server of their own while the GraphQL back end is in use. */
export const callContent = <T = unknown>(state: AppState, method: Method, path: string, body?: unknown) =>
  requestMethod<T>(contentRequestTo(state, method, path, body));

/** The same for callers that look at the reply's code themselves. */
export const callContentRaw = <T = unknown>(state: AppState, method: Method, path: string, body?: unknown) =>
  requestMethodRaw<T>(contentRequestTo(state, method, path, body));

export type StateReader = () => AppState;
