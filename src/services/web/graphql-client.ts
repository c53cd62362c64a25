import { Injectable } from '@angular/core';
import type { GraphQLConnection } from './graphql-connection.ts';

/** Only "cache-first" may answer from an earlier answer; the others always ask the server. */
export type QueryPolicy = 'network-only' | 'no-cache' | 'cache-first';

/**
 * The platform's GraphQL server. An answer with errors rejects. A page that provides it anew has
 * "cache-first" answered only from what it has asked itself.
 */
@Injectable({ providedIn: 'root' })
export class GraphQLClient {
  private connection?: GraphQLConnection;

  async query<Answer>(
    query: string,
    variables: object,
    policy: QueryPolicy = 'network-only',
  ): Promise<Answer> {
    return (await this.connect()).ask(query, variables, policy);
  }

  async mutate<Answer>(mutation: string, variables: object): Promise<Answer> {
    return (await this.connect()).tell(mutation, variables);
  }

  private async connect(): Promise<GraphQLConnection> {
    const { GraphQLConnection } = await import('./graphql-connection.ts');
    return (this.connection ??= new GraphQLConnection());
  }
}

/** Why the server refuses, in its own words up to a colon; none for a lost connection. */
export function graphQLErrorMessage(failure: unknown): string | undefined {
  const { graphQLErrors = [] } = failure as { readonly graphQLErrors?: readonly Error[] };
  return graphQLErrors[0]?.message.split(':')[0]!.trim() || undefined;
}
