/** An operation as text. It is parsed when first sent. */
export type GraphQLDocument = string;

export type Variables = Record<string, unknown>;

export interface GraphQLRequest {
  kind: 'query' | 'mutation';
  document: GraphQLDocument;
  variables: Variables;
  headers: Record<string, string>;
  /** Milliseconds until it is given up. */
  limit: number;
  fetchPolicy?: 'network-only';
}

/** What a refused or failed GraphQL request rejects with. */
export class GraphQLFailure extends Error {
  constructor(
    message: string,
    readonly networkError: { message: string; statusCode?: number } | null,
    readonly graphQLErrors: readonly { message: string }[],
  ) {
    super(message);
    this.name = 'GraphQLFailure';
  }
}
