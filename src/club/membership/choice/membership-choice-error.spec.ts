import type { MembershipSetupEntry, TimePayment } from '../membership-setup.ts';
import { membershipChoiceError } from './membership-choice-error.ts';

const yearly = { Label: 'Yearly' } as TimePayment;
const allowed = 'Members Are Allowed To This Membreship';

it.each([
  { limits: [1, 10], option: yearly, members: 1, fault: undefined },
  { limits: ['1', '10'], option: yearly, members: 10, fault: undefined },
  { limits: ['2', '10'], option: yearly, members: 9, fault: undefined },
  { limits: ['2', '10'], option: yearly, members: 11, fault: `Not More Than 10 ${allowed}` },
  { limits: ['2', '10'], option: yearly, members: 1, fault: `Not Less Than 2 ${allowed}` },
  { limits: [0, 1], option: yearly, members: 0, fault: undefined },
  { limits: [], option: yearly, members: 20, fault: undefined },
  { limits: [1, 1], option: undefined, members: 3, fault: 'Please Select Payment Option' },
])('$members members within $limits: $fault', ({ limits, option, members, fault }) => {
  const [MinNoOfMember, MaxNoOfMember] = limits;
  const type = { MinNoOfMember, MaxNoOfMember } as MembershipSetupEntry;
  expect(membershipChoiceError(type, option, members)?.message).toBe(fault);
});
