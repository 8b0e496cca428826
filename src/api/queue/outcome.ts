import { GraphQLFailure } from '../transport/graphqlRequest';
import { PatientLeft } from '../transport/openRequests';
import { NoAnswer } from '../transport/request';

/**
 * Whether the work was done is open. Without a connection the next request would fail like this one, while a refusal
 * concerns only what was sent.
 */
export const isUnanswered = (error: unknown) =>
  error instanceof NoAnswer ||
  error instanceof PatientLeft ||
  (error instanceof GraphQLFailure && error.networkError !== null && !error.networkError.statusCode);
