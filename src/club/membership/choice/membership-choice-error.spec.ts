/*
 * Checks the message for member counts inside, at and beyond the limits, which may be numbers or
 * strings, and for a missing payment option.
 */
import type { MembershipSetupEntry, TimePayment } from '../membership-setup.ts';
import { membershipChoiceError } from './membership-choice-error.ts';

const yearly = { Label: 'Yearly' } as TimePayment;
const allowed = 'members are allowed in this membership';

// In the last row, 3 members also exceed the maximum of 1, which shows that the payment option is
// checked first.
it.each([
  { limits: [1, 10], option: yearly, members: 1, error: undefined },
  { limits: ['1', '10'], option: yearly, members: 10, error: undefined },
  { limits: ['2', '10'], option: yearly, members: 9, error: undefined },
  { limits: ['2', '10'], option: yearly, members: 11, error: `No more than 10 ${allowed}` },
  { limits: ['2', '10'], option: yearly, members: 1, error: `No fewer than 2 ${allowed}` },
  { limits: [0, 1], option: yearly, members: 0, error: undefined },
  { limits: [], option: yearly, members: 20, error: undefined },
  { limits: [1, 1], option: undefined, members: 3, error: 'Please Select Payment Option' },
])('the error for $members members with limits $limits is $error', (row) => {
  const { limits, option, members, error } = row;
  // An empty array leaves both undefined, so 20 members are allowed.
  const [MinNoOfMember, MaxNoOfMember] = limits;
  const type = { MinNoOfMember, MaxNoOfMember } as MembershipSetupEntry;
  expect(membershipChoiceError(type, option, members)?.message).toBe(error);
});
