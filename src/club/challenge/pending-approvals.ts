/*
 * Asks the GraphQL service how many completed levels await approval, for several children at once,
 * and reduces the nested answer to one number.
 */
import { inject, Injectable } from '@angular/core';
import { GraphQLClient } from '../../services/web/graphql-client.ts';

/**
 * The variable is called `$userKeys` although the argument is `userDetails`. The variables passed
 * in `count` must use the former.
 */
const PENDING_APPROVALS = `
  query getPendingApprovalChallenges($userKeys: GetApprovalsInput!) {
    getPendingApprovalChallenges(userDetails: $userKeys) {
      PendingApprovalsCount
    }
  }
`;

/** The levels of the children's challenges that wait for their parent's word. */
@Injectable({ providedIn: 'root' })
export class PendingApprovals {
  private readonly graphQL = inject(GraphQLClient);

  async count(childKeys: readonly string[]): Promise<number> {
    const { getPendingApprovalChallenges: pending } = await this.graphQL.query<{
      readonly getPendingApprovalChallenges?: { readonly PendingApprovalsCount?: number } | null;
    }>(PENDING_APPROVALS, { userKeys: { MemberKeys: childKeys } }, 'no-cache');
    // A null or missing answer counts as 0, but a query that rejects also rejects here.
    return pending?.PendingApprovalsCount ?? 0;
  }
}
