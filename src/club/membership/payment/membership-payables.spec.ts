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

it('names the record of each member', () => {
  expect(payable(false)).toMatchObject({
    path: 'Membership/MembershipAssigned/pc/riverside/sam/one',
    name: 'Adult (Sam Hartley)',
  });
  expect(membershipPayables([] as MembershipPurchase[])).toEqual([]);
});

it.each([
  { was: 'due', now: { IsActive: true, IsPaid: 'false' }, closed: undefined },
  { was: 'due', now: { IsActive: true, IsPaid: true }, closed: /already been paid/ },
  { was: 'due', now: { IsActive: false, IsPaid: false }, closed: /no longer/ },
  { was: 'due', now: undefined, closed: /no longer/ },
  {
    was: 'paid',
    now: { IsActive: true, IsPaid: true, IsRenewed: 'NotRenewed' },
    closed: undefined,
  },
  {
    was: 'paid',
    now: { IsActive: true, IsPaid: true, IsRenewed: 'RenewedPaid' },
    closed: /renewed/,
  },
  { was: 'paid', now: { IsActive: false, IsPaid: true }, closed: /ended/ },
])('a membership that was $was is closed by $closed while it is $now', ({ was, now, closed }) => {
  const shown = payable(was === 'paid');
  const why = shown.notPayableReason!(undefined, now as never, shown);
  if (closed) expect(why).toMatch(closed);
  else expect(why).toBeUndefined();
});
