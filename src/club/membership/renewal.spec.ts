/*
 * Checks which memberships can be renewed, which end today and which are still ongoing, with 1
 * January 2027 as today throughout. `endsOn` builds a paid yearly membership by its last day, and
 * the setup gives 30 days' notice, so each case comes down to a day number and a few changed
 * fields. The first table tests one membership alone, the second how another one affects it, and
 * the last tests cover venues and prices.
 */
import type { HeldMembership } from './membership-record.ts';
import type { MembershipSetup } from './membership-setup.ts';
import { expiringMemberships, isOngoing } from './renewal.ts';

/**
 * Only the first renewal entry counts: its 30 days apply, not the 90 of the second. That is why a
 * membership that ends in 31 days isn't offered yet.
 */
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

/**
 * Both venues have the same type keys, so only `ClubKey` tells their memberships apart.
 */
const setups = { riverside: setup, parkLane: setup };

/** Ends on this day of January, late in the evening in the phone's time zone. */
function endsOn(day: number, changes: Partial<HeldMembership> = {}): HeldMembership {
  // The date rolls over outside January: day 0 is 31 December 2026, day 32 is 1 February and day
  // 60 is 1 March. Days left are the day number minus one. The late hour shows that whole calendar
  // days count: a membership that ends at 23:30 today has 0 days left.
  return {
    ClubKey: 'riverside',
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
  /**
   * Replaces whole top-level parts of the setup for this case.
   */
  club?: Partial<MembershipSetup>;
  is: 'renewable' | 'ending' | 'neither renewable nor ending';
}>([
  { when: 'it ends tomorrow', membership: endsOn(2), is: 'renewable' },
  { when: 'it ends in 30 days', membership: endsOn(31), is: 'renewable' },
  { when: 'it ends in 31 days', membership: endsOn(32), is: 'neither renewable nor ending' },
  { when: 'it ends today', membership: endsOn(1), is: 'ending' },
  { when: 'it ended yesterday', membership: endsOn(0), is: 'neither renewable nor ending' },
  {
    when: 'it is unpaid',
    membership: endsOn(7, { IsPaid: false }),
    is: 'neither renewable nor ending',
  },
  {
    when: 'its renewal is unpaid',
    membership: endsOn(7, { IsRenewed: 'RenewedPending' }),
    is: 'renewable',
  },
  {
    when: 'it has been renewed',
    membership: endsOn(7, { IsRenewed: 'RenewedPaid' }),
    is: 'neither renewable nor ending',
  },
  {
    when: 'its type is no longer sold',
    membership: endsOn(7, { SetupKey: 'withdrawn' }),
    is: 'neither renewable nor ending',
  },
  {
    when: 'it has no end date',
    membership: endsOn(7, { Validity: undefined }),
    is: 'neither renewable nor ending',
  },
  {
    when: 'the venue has switched the prompt off',
    membership: endsOn(7),
    club: { MembershipRenewal: { a: { NoOfDays: 30, Popup: false } } },
    is: 'neither renewable nor ending',
  },
  {
    when: 'it ends today and the venue offers no renewals',
    membership: endsOn(1),
    club: { MembershipRenewal: undefined },
    is: 'ending',
  },
])('a membership is $is when $when', ({ membership, club, is }) => {
  // An explicit undefined in `club` overrides the setup's own value, which is how a case takes the
  // renewal notice away. The only other membership to compare with is the membership itself, and
  // that never replaces it.
  const { toRenew, ending } = expiringMemberships(
    [membership],
    { riverside: { ...setup, ...club } },
    '2027-01-01',
  );
  // Both counts are compared, so a membership that turned up in the wrong list, or in both, would
  // fail.
  expect({ toRenew: toRenew.length, ending: ending.length }).toEqual({
    toRenew: is === 'renewable' ? 1 : 0,
    ending: is === 'ending' ? 1 : 0,
  });
});

// The membership under test has the key "held" and ends on 7 January. "new" sorts after "held", so
// it counts as the later one when both end on the same day. Payment makes no difference to whether
// the other one replaces it, but cancellation does.
it.each<{ when: string; other: HeldMembership; isOffered: boolean }>([
  { when: 'another one lasts longer', other: endsOn(60, { Key: 'new' }), isOffered: false },
  {
    when: 'another one that lasts longer is still unpaid',
    other: endsOn(60, { Key: 'new', IsPaid: false }),
    isOffered: false,
  },
  { when: 'a later one ends on the same day', other: endsOn(7, { Key: 'new' }), isOffered: false },
  {
    when: 'one at another venue lasts longer',
    other: endsOn(60, { Key: 'new', ClubKey: 'parkLane' }),
    isOffered: false,
  },
  { when: 'another one ends earlier', other: endsOn(2, { Key: 'new' }), isOffered: true },
  {
    when: 'someone else has one that lasts longer',
    other: endsOn(60, { MemberKey: 'mia' }),
    isOffered: true,
  },
  {
    when: 'one that lasts longer was cancelled',
    other: endsOn(60, { Key: 'new', IsCancelled: true }),
    isOffered: true,
  },
])('a renewal is offered when $when: $isOffered', ({ other, isOffered }) => {
  const { toRenew } = expiringMemberships([endsOn(7), other], setups, '2027-01-01');
  // Looks for the membership itself instead of counting: if both end on the same day, the other
  // one is offered, so the list isn't empty.
  expect(toRenew.some(({ Key, MemberKey }) => Key === 'held' && MemberKey === 'sam')).toBe(
    isOffered,
  );
});

// Ongoing means active, with days left, and not yet open to renewal. With 6 days left, a paid
// membership is within the notice and so isn't ongoing, while an unpaid one can't be renewed and
// still is.
it.each([
  { when: 'it is paid and ends in a week', membership: endsOn(7), ongoing: false },
  { when: 'it ends today', membership: endsOn(1), ongoing: false },
  { when: 'it has ended but is still marked active', membership: endsOn(0), ongoing: false },
  { when: 'it ends in two months', membership: endsOn(60), ongoing: true },
  {
    when: 'it is unpaid and ends in a week',
    membership: endsOn(7, { IsPaid: false }),
    ongoing: true,
  },
])('a membership is ongoing when $when: $ongoing', ({ membership, ongoing }) => {
  expect(isOngoing(membership, setup, '2027-01-01')).toBe(ongoing);
});

it("uses the notice of the membership's own venue", () => {
  const held = [endsOn(7), endsOn(7, { ClubKey: 'parkLane', MemberKey: 'mia' })];
  // Only one venue loses its notice, so its membership drops out while the one at the other venue
  // keeps its 30 days.
  const noNotice = { ...setup, MembershipRenewal: undefined };
  const { toRenew } = expiringMemberships(held, { ...setups, riverside: noNotice }, '2027-01-01');
  expect(toRenew.map(({ MemberKey }) => MemberKey)).toEqual(['mia']);
});

it('offers a renewal at the current price, if the payment option is still available', () => {
  // Both have the same key and last day, so neither counts as later and both stay in the list.
  const held = [endsOn(7), endsOn(7, { PaymentOptions: 'Monthly' })];
  const terms = { Name: 'Adult', OptionName: 'finish at that month', CreatedDate: '12 months' };
  // `toEqual` ignores properties that are undefined. The second entry therefore expects no price
  // or discounts for the monthly option, though the membership itself is still listed.
  expect(expiringMemberships(held, setups, '2027-01-01').toRenew).toEqual([
    { ...held[0], ...terms, Price: '180.00', absDiscount: '5.00', percentDiscount: '0' },
    { ...held[1], ...terms },
  ]);
});
