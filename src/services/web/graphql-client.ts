import { Injectable } from '@angular/core';
import { loadCode } from '../overlays/load-code.ts';
import type { GraphQLConnection } from './graphql-connection.ts';

/** Only "cache-first" can return a cached result. The others always ask the server. */
export type QueryPolicy = 'network-only' | 'no-cache' | 'cache-first';

/**
 * The platform's GraphQL server. A response with errors rejects. The results of "cache-first"
 * queries are cached for each instance, so a page that provides its own starts with an empty cache.
 */
@Injectable({ providedIn: 'root' })
export class GraphQLClient {
  private connection?: GraphQLConnection;

  async query<Data>(
    query: string,
    variables: object,
    policy: QueryPolicy = 'network-only',
  ): Promise<Data> {
    return (await this.connect()).query(query, variables, policy);
  }

  async mutate<Data>(mutation: string, variables: object): Promise<Data> {
    return (await this.connect()).mutate(mutation, variables);
  }

  private async connect(): Promise<GraphQLConnection> {
    const { GraphQLConnection } = await loadCode(() => import('./graphql-connection.ts'));
    return (this.connection ??= new GraphQLConnection());
  }
}

/** The server's error message up to its first colon. Undefined if the connection was lost. */
export function graphQLErrorMessage(failure: unknown): string | undefined {
  const { graphQLErrors = [] } = failure as { readonly graphQLErrors?: readonly Error[] };
  return graphQLErrors[0]?.message.split(':')[0]!.trim() || undefined;
}
