import { cacheExchange, Client, fetchExchange, type OperationResult } from '@urql/core';
import { clubSettings } from 'club-settings';
import type { QueryPolicy } from './graphql-client.ts';

/** It remembers its own answers, and no other connection's. */
export class GraphQLConnection {
  private readonly server = new Client({
    url: clubSettings.graphqlURL,
    exchanges: [cacheExchange, fetchExchange],
    preferGetMethod: false,
  });

  async ask<Answer>(query: string, variables: object, policy: QueryPolicy): Promise<Answer> {
    const requestPolicy = policy === 'cache-first' ? 'cache-first' : 'network-only';
    return answerOf(await this.server.query<Answer>(query, variables, { requestPolicy }));
  }

  async tell<Answer>(mutation: string, variables: object): Promise<Answer> {
    return answerOf(await this.server.mutation<Answer>(mutation, variables));
  }
}

function answerOf<Answer>({ data, error }: OperationResult<Answer>): Answer {
  if (error) throw error;
  if (!data) throw new Error('The GraphQL server answered without data');
  return data;
}
