/*
 * Checks which discounts a place at a holiday camp gets. The builders make a place, its sessions
 * and the club's discounts, each with defaults that a test overrides. `granted` puts them together
 * into one call of `campDiscounts` on a fixed day, so the results don't depend on the clock. The
 * tests then cover early payment, switches, siblings, the number of sessions and booking the whole
 * camp.
 */
import type { CampDiscount } from '../camp-record.ts';
import { campDiscounts, discountCodes } from './camp-discounts.ts';
import type { FamilyCampPlace } from './family-camp-place.ts';

/**
 * Due sessions come first: `sessions(1, 1)` makes day0 due and day1 paid.
 */
const sessions = (due: number, paid = 0) =>
  Object.fromEntries(
    Array.from({ length: due + paid }, (_, index) => [
      `day${index}`,
      { IsActive: true, AmountPayStatus: index < due ? 'Due' : 'Paid' },
    ]),
  ) as FamilyCampPlace['Session'];
/**
 * Everyone except sam is a child of sam, so all places belong to one family unless a test changes
 * that.
 */
const place = (MemberKey: string, changes: Partial<FamilyCampPlace> = {}) =>
  ({
    $key: 'camp',
    MemberKey,
    ParentMemberKey: MemberKey === 'sam' ? '' : 'sam',
    IsActive: true,
    AmountPayStatus: 'Due',
    AmountPaid: '0.00',
    Session: sessions(1),
    ...changes,
  }) as FamilyCampPlace;
const discount = (DiscountCode: string, changes: CampDiscount = {}) => ({
  DiscountCode,
  IsActive: true,
  IsEnable: true,
  ...changes,
});
/**
 * `places` is the whole family's basket and holds just this place by default. Other options, such
 * as `PayByDate`, become fields of the camp. Spreading the list of discounts gives an object with
 * the keys 0, 1 and so on, like records in the database.
 */
const granted = (
  place: FamilyCampPlace,
  discounts: readonly CampDiscount[],
  {
    places = [place],
    ...camp
  }: { places?: FamilyCampPlace[]; PayByDate?: string; Session?: object } = {},
) =>
  campDiscounts({
    place,
    places,
    today: '2024-07-29',
    camp: { Discounts: { ...discounts }, ...camp } as never,
  });

it.each([
  {
    when: 'the last day for early payment is today',
    PayByDate: '2024-07-29',
    codes: ['3000', '3001'],
  },
  {
    when: 'the last day for early payment was yesterday',
    PayByDate: '2024-07-28',
    codes: ['3000'],
  },
  { when: 'there is no date for early payment', PayByDate: undefined, codes: ['3000'] },
])('gives the discounts $codes when $when', ({ PayByDate, codes }) => {
  // Listed in descending order, while the expected codes ascend. 3004 isn't granted on any of
  // these dates.
  const all = ['3004', '3001', '3000'].map((code) => discount(code));
  expect(granted(place('mia'), all, { PayByDate }).map((one) => one.DiscountCode)).toEqual(codes);
});

// A discount needs both switches, and one that isn't set counts as off.
it.each([
  { switches: { IsActive: false }, count: 0 },
  { switches: { IsEnable: undefined }, count: 0 },
  { switches: {}, count: 1 },
])('gives $count discounts with $switches', ({ switches, count }) => {
  expect(granted(place('mia'), [discount('3000', switches)])).toHaveLength(count);
});

// While no child has paid, the first child, mia, pays in full unless the club gives the discount
// to all. Once leo has paid, mia gets it too, but leo's own place doesn't. A payment by the parent
// changes nothing, and sam gets no discount in any of these cases.
it.each([
  { when: 'nobody has paid', paid: [], got: ['leo', 'ana'] },
  {
    when: 'nobody has paid and the club gives it to all',
    all: true,
    paid: [],
    got: ['mia', 'leo', 'ana'],
  },
  { when: 'one child has paid', paid: ['leo'], got: ['mia', 'ana'] },
  {
    when: 'one child has paid and the club gives it to all',
    all: true,
    paid: ['leo'],
    got: ['mia', 'ana'],
  },
  { when: 'only the parent has paid', paid: ['sam'], got: ['leo', 'ana'] },
])('gives the sibling discount to $got when $when', ({ paid, all = false, got }) => {
  const places = ['sam', 'mia', 'leo', 'ana'].map((key) =>
    place(key, { AmountPaid: (paid as string[]).includes(key) ? '40.00' : '0.00' }),
  );
  // Zoe is in the same family but at another camp, and comes first in the list. If she counted as
  // the first child, mia would get the discount even when nobody has paid.
  const elsewhere = place('zoe', { $key: 'other' });
  const sibling = discount(discountCodes.sibling, { IsApplyToAll: all });
  const entitled = places.filter(
    (one) => granted(one, [sibling], { places: [elsewhere, ...places] }).length,
  );
  expect(entitled.map(({ MemberKey }) => MemberKey)).toEqual(got);
});

it.each([
  { due: 4, codes: [] },
  { due: 5, codes: ['3005'] },
  { due: 9, codes: ['3005'] },
  { due: 10, codes: ['3006'] },
  { due: 5, numbers: ['5', '5'], codes: [] },
  { due: 6, numbers: ['5', '5'], codes: ['3006'] },
  { due: 12, numbers: ['5', ''], codes: ['3005'] },
  { due: 12, numbers: ['', '5'], codes: ['3006'] },
  { due: 12, numbers: ['', 'all'], codes: [] },
])(
  'gives $codes for $due sessions if the discounts start at $numbers',
  ({ due, numbers = ['10', '5'], codes }) => {
    // The first number belongs to 3005 and the second to 3006. Both discounts are inactive and can
    // still be granted, unlike 3000 above. The numbers are text, and an empty one or "all" grants
    // nothing, while the other discount can still apply.
    const tiers = numbers.map((NoofSessions, tier) =>
      discount(`${3005 + tier}`, { NoofSessions, IsActive: false, DiscountName: NoofSessions }),
    );
    const found = granted(place('mia', { Session: sessions(due) }), tiers);
    expect(found.map(({ DiscountCode }) => DiscountCode)).toEqual(codes);
  },
);

it.each([
  { when: 'all sessions are due', Session: sessions(2), count: 1 },
  { when: 'one of them is paid', Session: sessions(1, 1), count: 0 },
])('gives $count discounts for booking the whole camp when $when', ({ Session, count }) => {
  const wholeCamp = discount(discountCodes.allSessions);
  // The camp has switched off day1, but both places have booked it.
  const camp = { Session: { day0: {}, day1: { IsActive: false } } };
  expect(granted(place('mia', { Session }), [wholeCamp], camp)).toHaveLength(count);
});
