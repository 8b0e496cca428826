import { GraphQLFailure } from '../transport/graphqlRequest';
import { PatientLeft } from '../transport/openRequests';
import { isBackEnds, NoAnswer } from '../transport/request';

/** Without a connection the next request would fail like this one, while a refusal concerns only what was sent. */
export const isUnanswered = (error: unknown) =>
  error instanceof NoAnswer ||
  error instanceof PatientLeft ||
  (error instanceof GraphQLFailure && error.networkError !== null && !error.networkError.statusCode);

/** Whether the work was done is open: there is no answer, or one that is empty or comes from something on the way. */
export const isOpen = (error: unknown) =>
  isUnanswered(error) || error instanceof SyntaxError || (typeof error === 'string' && !isBackEnds(error));
