import { levelState, needsParentApproval } from './level-state.ts';

const by = (ApprovalType: number) => ({ Id: '1', ApprovedBy: 'Ben Okoro', ApprovalType });

it.each([
  { IsComplete: true, IsApproved: false, by: by(3), says: 'Pending Approval', waits: true },
  { IsComplete: true, IsApproved: false, by: by(1), says: 'Pending Approve By Ben Okoro' },
  { IsComplete: true, IsApproved: false, by: null, says: 'Pending Approve By' },
  { IsComplete: true, IsApproved: true, by: by(3), says: 'Approved' },
  { IsComplete: false, IsApproved: false, by: by(3), says: 'To be done' },
  { IsComplete: false, IsApproved: true, by: by(3), says: '' },
])(
  'says "$says" when complete is $IsComplete, approved $IsApproved, by $by.ApprovalType',
  ({ by: ApprovalDetails, says, waits = false, ...progress }) => {
    const level = { ...progress, ApprovalDetails };
    expect(levelState(level)).toBe(says);
    expect(needsParentApproval(level)).toBe(waits);
  },
);
