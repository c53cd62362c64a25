import { Injectable } from '@angular/core';

/** Only "cache-first" may answer from an earlier answer; the others always ask the server. */
export type QueryPolicy = 'network-only' | 'no-cache' | 'cache-first';

/** The platform's GraphQL server. An answer with errors rejects. */
@Injectable({ providedIn: 'root' })
export class GraphQLClient {
  async query<Answer>(
    query: string,
    variables: object,
    policy: QueryPolicy = 'network-only',
  ): Promise<Answer> {
    const { askGraphQL } = await import('./graphql-connection.ts');
    return askGraphQL(query, variables, policy);
  }

  async mutate<Answer>(mutation: string, variables: object): Promise<Answer> {
    const { tellGraphQL } = await import('./graphql-connection.ts');
    return tellGraphQL(mutation, variables);
  }
}

/** Why the server refuses, in its own words up to a colon; none for a lost connection. */
export function graphQLRefusal(failure: unknown): string | undefined {
  const { graphQLErrors = [] } = failure as { readonly graphQLErrors?: readonly Error[] };
  return graphQLErrors[0]?.message.split(':')[0]!.trim() || undefined;
}
