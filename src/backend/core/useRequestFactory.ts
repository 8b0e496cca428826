import { useContext, useEffect, useInsertionEffect, useMemo, useSyncExternalStore } from 'react';
import { ReqHookContext, useCacheOptionContext } from './context';
import {
  type CallerArguments,
  type RequestDescription,
  RequestHandle,
  type RequestState,
  type SendArguments,
} from './requestHandle';

export interface RequestView<Params = object, Answer = unknown> extends RequestState<Answer> {
  /** Gives the body of the answer, also one that tells a refusal by its code. */
  readonly send: (args?: SendArguments<Params>) => Promise<unknown>;
  /** Sends the view's own arguments again, past the cache. */
  readonly refetch: () => Promise<unknown>;
  readonly debouncedSendRequest: (
    options?: SendArguments['options'],
    params?: Params,
    headers?: SendArguments['headers'],
  ) => void;
}

/** The request handle of a view. */
export function useRequestFactory<Params extends object, Answer>(
  description: RequestDescription<Answer>,
  caller: CallerArguments<Params, Answer> = {},
): RequestView<Params, Answer> {
  const context = useContext(ReqHookContext);
  if (!context) throw new Error('Context is missing values!');
  const surroundings = { context, cache: useCacheOptionContext(), caller };
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new session must not show the former patient's answers
  const handle = useMemo(() => new RequestHandle(description, surroundings), [context.token]);
  useInsertionEffect(() => handle.update(surroundings));
  useEffect(() => handle.follow());
  const state = useSyncExternalStore(handle.subscribe, handle.getState, handle.getState) as RequestState<Answer>;
  const { send, refetch, debouncedSendRequest } = handle;
  return { ...state, send, refetch, debouncedSendRequest };
}
