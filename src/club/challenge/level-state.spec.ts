/*
 * Checks the status text of a level together with whether the parent can approve it, over the
 * combinations of completion, approval and approver.
 */
import { levelState, needsParentApproval } from './level-state.ts';

/**
 * Type 3 is the one that waits for the parent. Any other type names the approver in the text.
 */
const by = (ApprovalType: number) => ({ Id: '1', ApprovedBy: 'Ben Okoro', ApprovalType });

it.each([
  { IsComplete: true, IsApproved: false, by: by(3), state: 'Pending Approval', isPending: true },
  { IsComplete: true, IsApproved: false, by: by(1), state: 'Pending Approval by Ben Okoro' },
  { IsComplete: true, IsApproved: false, by: null, state: 'Pending Approval' },
  { IsComplete: true, IsApproved: true, by: by(3), state: 'Approved' },
  { IsComplete: false, IsApproved: false, by: by(3), state: 'To be done' },
  { IsComplete: false, IsApproved: true, by: by(3), state: '' },
])(
  'is "$state" if complete is $IsComplete, approved $IsApproved and type $by.ApprovalType',
  ({ by: ApprovalDetails, state, isPending = false, ...progress }) => {
    // `isPending` is left out of the rows where it's false, and must not end up in the level
    // itself.
    const level = { ...progress, ApprovalDetails };
    expect(levelState(level)).toBe(state);
    expect(needsParentApproval(level)).toBe(isPending);
  },
);
