export interface GraphQLRequest {
  /** The field that was asked for, such as "fetchMatches". */
  readonly field: string;
  readonly variables: unknown;
}

/**
 * Answers every question to the GraphQL server from a table by field: with a value, or with what a
 * promise comes to. The server fails for a field without an answer. Gives the list that the questions
 * go to; the table may change between them.
 */
export function mockGraphQL(answers: Record<string, unknown>): readonly GraphQLRequest[] {
  const asked: GraphQLRequest[] = [];
  globalThis.fetch = async (_address, request) => {
    const { query, variables } = JSON.parse(String(request?.body)) as Record<string, string>;
    const field = /\{\s*(\w+)/.exec(query!)![1]!;
    asked.push({ field, variables });
    const answer = await answers[field];
    return Response.json(
      answer === undefined ? { errors: [{ message: 'no' }] } : { data: { [field]: answer } },
    );
  };
  return asked;
}
