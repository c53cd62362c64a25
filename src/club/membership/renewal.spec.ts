import type { HeldMembership } from './membership-record.ts';
import type { MembershipSetup } from './membership-setup.ts';
import { expiringMemberships, isOngoing } from './renewal.ts';

const setup: MembershipSetup = {
  Setup: {
    adult: {
      Name: 'Adult',
      IsActive: true,
      PaymentOptions: {
        Yearly: {
          IsActive: true,
          Price: '180.00',
          DiscountAbsolute: '5.00',
          DiscountPercentage: '0',
        },
        Monthly: { IsActive: true, Price: 0, DiscountAbsolute: 0, DiscountPercentage: 0 },
      },
    },
    withdrawn: { Name: 'Gold', IsActive: false },
  },
  MembershipYear: {
    a: { Option: 'FinancialYear', IsActive: true, EndMonth: 'Mar' },
    b: { Option: 'TwelvemonthrollingAtThatMonth', IsActive: true, ExpireDate: '12 months' },
    c: { Option: 'TwelvemonthrollingMonthBefore', IsActive: false },
  },
  MembershipRenewal: { a: { NoOfDays: 30, Popup: true }, b: { NoOfDays: 90, Popup: true } },
};

/** Ends on a day of January, late in the evening of the phone's own time. */
function endsOn(day: number, changes: Partial<HeldMembership> = {}): HeldMembership {
  return {
    MemberKey: 'sam',
    Key: 'held',
    IsActive: true,
    IsPaid: true,
    SetupKey: 'adult',
    PaymentOptions: 'Yearly',
    IsRenewed: 'NotRenewed',
    Validity: new Date(2027, 0, day, 23, 30).getTime(),
    ...changes,
  } as HeldMembership;
}

it.each<{
  when: string;
  membership: HeldMembership;
  club?: Partial<MembershipSetup>;
  renews?: boolean;
  ends?: boolean;
}>([
  { when: 'it ends tomorrow', membership: endsOn(2), renews: true },
  { when: 'it ends on the last day of the notice', membership: endsOn(31), renews: true },
  { when: 'it ends a day later', membership: endsOn(32) },
  { when: 'it ends today', membership: endsOn(1), ends: true },
  { when: 'it ended yesterday', membership: endsOn(0) },
  { when: 'it is not paid', membership: endsOn(7, { IsPaid: false }) },
  {
    when: 'its renewal waits for payment',
    membership: endsOn(7, { IsRenewed: 'RenewedPending' }),
    renews: true,
  },
  { when: 'it is renewed', membership: endsOn(7, { IsRenewed: 'RenewedPaid' }) },
  { when: 'its type is no longer sold', membership: endsOn(7, { SetupKey: 'withdrawn' }) },
  { when: 'it has no end', membership: endsOn(7, { Validity: undefined }) },
  {
    when: 'the venue shows no prompt',
    membership: endsOn(7),
    club: { MembershipRenewal: { a: { NoOfDays: 30, Popup: false } } },
  },
  {
    when: 'the venue has no notice and it ends today',
    membership: endsOn(1),
    club: { MembershipRenewal: undefined },
    ends: true,
  },
])('renewal $renews, end $ends, when $when', ({ membership, club, renews, ends }) => {
  const { toRenew, ending } = expiringMemberships(
    [membership],
    { ...setup, ...club },
    '2027-01-01',
  );
  expect({ renews: toRenew.length, ends: ending.length }).toEqual({
    renews: renews ? 1 : 0,
    ends: ends ? 1 : 0,
  });
});

it.each([
  { membership: endsOn(7), needed: false, what: 'a paid one that ends in a week' },
  { membership: endsOn(1), needed: false, what: 'one that ends today' },
  { membership: endsOn(0), needed: false, what: 'one that nobody has ended' },
  { membership: endsOn(60), needed: true, what: 'one that lasts' },
  { membership: endsOn(7, { IsPaid: false }), needed: true, what: 'one that is still to be paid' },
])('$what goes on: $needed', ({ membership, needed }) => {
  expect(isOngoing(membership, setup, '2027-01-01')).toBe(needed);
});

it('offers a renewal at what the type costs now, if it is still sold that way', () => {
  const held = [endsOn(7), endsOn(7, { PaymentOptions: 'Monthly' })];
  const terms = { Name: 'Adult', OptionName: 'finish at that month', CreatedDate: '12 months' };
  expect(expiringMemberships(held, setup, '2027-01-01').toRenew).toEqual([
    { ...held[0], ...terms, Price: '180.00', absDiscount: '5.00', percentDiscount: '0' },
    { ...held[1], ...terms },
  ]);
});
