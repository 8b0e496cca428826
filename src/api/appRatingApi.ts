/*
 * Sends a user's feedback to one of two places, chosen by the `isHV` flag: as an analytics event,
 * or as a GraphQL mutation whose answer is returned.
 */
import { trackWithProperties } from '#/analytics/client';
import { EVENT_USER_FEEDBACK } from '#/analytics/events';
import { type GraphQLClient, gql } from './transport/graphql';
import type { StateReader } from './transport/productBackend';

export interface Feedback {
  /**
   * Neither `id` nor `force` is among the mutation's variables; the analytics event carries the
   * whole request.
   */
  id?: string;
  /** Stars. */
  rating?: number;
  feedback?: string;
  force?: boolean;
}

const CREATE_FEEDBACK = gql`
  mutation createFeedback($memberId: EID, $feedback: String, $rating: Int) {
    createFeedback(memberId: $memberId, feedback: $feedback, rating: $rating) {
      rating
      feedback
      member { profile { fullName } }
    }
  }
`;

export const initializeAppRatingAPI = (client: GraphQLClient, getState: StateReader) => ({
  /** The product back end takes no feedback: there it goes to the analytics service. */
  async createFeedback(request: Feedback): Promise<unknown> {
    const { functionality, auth } = getState();
    if (functionality.isHV) {
      trackWithProperties(EVENT_USER_FEEDBACK, { data: request });
      // Returned at once: the event's outcome is not awaited, so this does not confirm delivery.
      return 'Backup';
    }
    // A missing rating goes out as 0, and a failed mutation rejects to the caller.
    const { createFeedback } = await client.mutate<{ createFeedback: unknown }>(CREATE_FEEDBACK, {
      memberId: auth.user.id,
      feedback: request.feedback ?? '',
      rating: request.rating ?? 0,
    });
    return createFeedback;
  },
});
