export interface GraphQLRequest {
  /** The query's or mutation's field: "fetchMatches" */
  readonly field: string;
  readonly variables: unknown;
}

/**
 * Mocks the GraphQL server. `results` has a value or a promise for each field. A test can change it
 * later. Fields without a result fail. Returns a list that each request is added to.
 */
export function mockGraphQL(results: Record<string, unknown>): readonly GraphQLRequest[] {
  const requests: GraphQLRequest[] = [];
  globalThis.fetch = async (_address, request) => {
    const { query, variables } = JSON.parse(String(request?.body)) as Record<string, string>;
    const field = /\{\s*(\w+)/.exec(query!)![1]!;
    requests.push({ field, variables });
    const result = await results[field];
    return Response.json(
      result === undefined ? { errors: [{ message: 'no' }] } : { data: { [field]: result } },
    );
  };
  return requests;
}
