import type { Levelmodel } from '../../services/web/challenge-service.ts';

const BY_PARENT = 3;

type Progress = Pick<Levelmodel, 'IsComplete' | 'IsApproved' | 'ApprovalDetails'>;

/** Whether the child's parent is the one to approve the level now. */
export function needsParentApproval({
  IsComplete,
  IsApproved,
  ApprovalDetails,
}: Progress): boolean {
  return IsComplete && !IsApproved && ApprovalDetails?.ApprovalType === BY_PARENT;
}

/** How far the child has come with a level, in words. */
export function levelState(level: Progress): string {
  if (!level.IsComplete) return level.IsApproved ? '' : 'To be done';
  if (level.IsApproved) return 'Approved';
  if (needsParentApproval(level)) return 'Pending Approval';
  return `Pending Approve By ${level.ApprovalDetails?.ApprovedBy ?? ''}`.trim();
}
