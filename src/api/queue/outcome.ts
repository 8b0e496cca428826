import { GraphQLFailure } from '../transport/graphqlRequest';
import { PatientLeft } from '../transport/openRequests';
import { NoAnswer } from '../transport/request';

/** Without a connection the next request would fail like this one; a refusal concerns only what was sent. */
export const isUnanswered = (error: unknown) =>
  error instanceof TypeError ||
  error instanceof NoAnswer ||
  error instanceof PatientLeft ||
  (error instanceof GraphQLFailure && error.networkError !== null && !error.networkError.statusCode);
