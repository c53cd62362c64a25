/*
 * Sends GraphQL queries and mutations through a single urql client and turns each outcome into
 * either plain data or a rejection, so callers never handle urql's result objects.
 */
import { cacheExchange, Client, fetchExchange, type OperationResult } from '@urql/core';
import { clubSettings } from 'club-settings';
import { fetchWithTimeout } from './fetch-with-timeout.ts';
import type { QueryPolicy } from './graphql-client.ts';

/** Each connection has a cache of its own. */
export class GraphQLConnection {
  private readonly server = new Client({
    url: clubSettings.graphqlURL,
    exchanges: [cacheExchange, fetchExchange],
    preferGetMethod: false,
    fetch: fetchWithTimeout,
  });

  async query<Data>(query: string, variables: object, policy: QueryPolicy): Promise<Data> {
    // urql has no "no-cache" policy, so that value is sent as "network-only", which also goes to
    // the server without reading the cache.
    const requestPolicy = policy === 'cache-first' ? 'cache-first' : 'network-only';
    return dataOf(await this.server.query<Data>(query, variables, { requestPolicy }));
  }

  async mutate<Data>(mutation: string, variables: object): Promise<Data> {
    return dataOf(await this.server.mutation<Data>(mutation, variables));
  }
}

function dataOf<Data>({ data, error }: OperationResult<Data>): Data {
  // urql resolves even when a request fails, so the error has to be thrown here. Partial data that
  // came with it is dropped.
  if (error) throw error;
  if (!data) throw new Error('The GraphQL server sent no data');
  return data;
}
