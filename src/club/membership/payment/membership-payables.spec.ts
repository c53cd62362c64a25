import { membershipPayables } from './membership-payables.ts';
import type { MembershipPurchase } from './membership-purchase.ts';

function payable(IsPaid: boolean) {
  const member = {
    MemberKey: 'sam',
    Key: 'one',
    DisplayName: 'Sam  Hartley',
    membership: { IsPaid },
  };
  const purchase = { ParentClubKey: 'pc', ClubKey: 'riverside', Name: 'Adult' };
  return membershipPayables([{ ...purchase, activeMembers: [member] } as never])[0]!;
}

it("has the path and name of each member's record", () => {
  expect(payable(false)).toMatchObject({
    path: 'Membership/MembershipAssigned/pc/riverside/sam/one',
    name: 'Adult (Sam Hartley)',
  });
  expect(membershipPayables([] as MembershipPurchase[])).toEqual([]);
});

it.each([
  { was: 'unpaid', now: { IsActive: true, IsPaid: 'false' }, reason: undefined },
  { was: 'unpaid', now: { IsActive: true, IsPaid: true }, reason: /already been paid/ },
  { was: 'unpaid', now: { IsActive: false, IsPaid: false }, reason: /no longer/ },
  { was: 'unpaid', now: undefined, reason: /no longer/ },
  {
    was: 'paid',
    now: { IsActive: true, IsPaid: true, IsRenewed: 'NotRenewed' },
    reason: undefined,
  },
  {
    was: 'paid',
    now: { IsActive: true, IsPaid: true, IsRenewed: 'RenewedPaid' },
    reason: /renewed/,
  },
  { was: 'paid', now: { IsActive: false, IsPaid: true }, reason: /ended/ },
])('the error for a membership that was $was and is now $now is $reason', (row) => {
  const { was, now, reason } = row;
  const inBasket = payable(was === 'paid');
  const actual = inBasket.notPayableReason!(undefined, now as never, inBasket);
  if (reason) expect(actual).toMatch(reason);
  else expect(actual).toBeUndefined();
});
