import { asText } from '../../services/cloud/parse-record.ts';
import type { Levelmodel } from '../../services/web/challenge-service.ts';

const BY_PARENT = 3;

type Progress = Pick<Levelmodel, 'IsComplete' | 'IsApproved' | 'ApprovalDetails'>;

/** Whether the level is waiting for the approval of the child's parent. */
export function needsParentApproval({
  IsComplete,
  IsApproved,
  ApprovalDetails,
}: Progress): boolean {
  return IsComplete && !IsApproved && ApprovalDetails?.ApprovalType === BY_PARENT;
}

/** The status of a level, as shown to the parent. */
export function levelState(level: Progress): string {
  if (!level.IsComplete) return level.IsApproved ? '' : 'To be done';
  if (level.IsApproved) return 'Approved';
  if (needsParentApproval(level)) return 'Pending Approval';
  const approver = level.ApprovalDetails?.ApprovedBy;
  return approver ? `Pending Approval by ${approver}` : 'Pending Approval';
}

/** "20 Pts". Empty if the level has no points. */
export function pointsText({ Points }: Pick<Levelmodel, 'Points'>): string {
  const points = asText(Points);
  return points && `${points} Pts`;
}
