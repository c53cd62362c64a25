/*
 * Checks what has to hold before a basket is paid for. `membershipPayables` gives an entry for
 * each member's record, whose state, amount and fee are compared with the record as it is now.
 * `basketPrices` gives an entry for each row, whose price is worked out again from the club's
 * setup and the discounts. The tests call the functions in these entries directly, with made-up
 * records in place of the database.
 */
import { type Amount, asMoney } from '../../money/money.ts';
import { type ExpectedPrice, priceReason } from '../../payment/check/payable.ts';
import type { MembershipSetup } from '../membership-setup.ts';
import type { BasketRow } from './basket.ts';
import { basketPrices, membershipPayables } from './membership-payables.ts';
import type { MembershipPurchase } from './membership-purchase.ts';

/**
 * `IsPaid` on the member's membership decides between a new membership (false) and a renewal
 * (true). `FinalPrice` is the 180 less a discount of 10. The two spaces in `DisplayName` have to
 * become one in the payable's name.
 */
function purchaseOf(IsPaid: boolean) {
  const member = {
    ParentClubKey: 'pc',
    ClubKey: 'riverside',
    MemberKey: 'sam',
    Key: 'one',
    DisplayName: 'Sam  Hartley',
    Price: '180',
    membership: { IsPaid, AdminFees: '2.50' },
  };
  return {
    ParentClubKey: 'pc',
    ClubKey: 'riverside',
    Name: 'Adult',
    SetupKey: 'adult',
    PaymentOptions: 'Yearly',
    Price: '180.00',
    FinalPrice: 170,
    activeMembers: [member],
  } as object as BasketRow;
}

it("has the path and name of each member's record", () => {
  expect(membershipPayables([purchaseOf(false)])).toMatchObject([
    {
      path: 'Membership/MembershipAssigned/pc/riverside/sam',
      part: 'one',
      name: 'Adult (Sam Hartley)',
    },
  ]);
  expect(membershipPayables([] as MembershipPurchase[])).toEqual([]);
});

/**
 * Far enough ahead that `active` doesn't count as ended, while a `Validity` of 1 is a moment in
 * 1970.
 */
const future = new Date(2099, 0, 1).getTime();
const active = { IsActive: true, IsPaid: true, Validity: future };
// The same record can be right for one and wrong for the other: a paid membership can't be paid
// again, but it can be renewed. `IsPaid` can also be the text 'false', which counts as unpaid.
it.each([
  { was: 'unpaid', now: { ...active, IsPaid: 'false' }, reason: undefined },
  { was: 'unpaid', now: active, reason: /already been paid/ },
  { was: 'unpaid', now: { ...active, IsActive: false, IsPaid: false }, reason: /no longer/ },
  { was: 'unpaid', now: { ...active, IsPaid: false, Validity: 1 }, reason: /has ended/ },
  { was: 'unpaid', now: undefined, reason: /no longer/ },
  { was: 'paid', now: { ...active, IsRenewed: 'NotRenewed' }, reason: undefined },
  { was: 'paid', now: { ...active, IsRenewed: 'RenewedPaid' }, reason: /been renewed/ },
  { was: 'paid', now: { ...active, IsActive: false }, reason: /ended/ },
  {
    was: 'paid',
    now: active,
    others: { two: { ...active, IsPaid: false, Validity: future * 2 } },
    reason: /replaced/,
  },
])('the error for a membership that was $was and is now $now is $reason', (row) => {
  const { was, now, others, reason } = row;
  const [payable] = membershipPayables([purchaseOf(was === 'paid')]);
  // The key `one` is the `Key` of the member in `purchaseOf`, so the check finds `now` under the
  // payable's `part`.
  const memberships = now ? { one: now, ...others } : null;
  const actual = payable!.notPayableReason!(undefined, memberships as never, payable!);
  if (reason) expect(actual?.text).toMatch(reason);
  else expect(actual).toBeUndefined();
});

/**
 * The same amounts as in `purchaseOf`, though the fee is a number here and a text there.
 */
const held = { Amount: '180.00', AdminFees: 2.5 };
it.each([
  { what: 'nothing', now: held, reasons: [undefined, undefined, undefined] },
  {
    what: 'the admin fee',
    now: { ...held, AdminFees: 0 },
    // The second purchase has no fee.
    reasons: ['has changed price', undefined, 'has changed price'],
  },
  {
    what: 'the price, to a text',
    now: { ...held, Amount: 'on request' },
    reasons: [/no set price/, /no set price/, undefined].map(
      (reason) => reason && (expect.stringMatching(reason) as string),
    ),
  },
])('compares the price and the admin fee if the club changes $what', ({ now, reasons }) => {
  // The renewal is in a call of its own, so it's the first purchase there and has the fee. The
  // totals shown are 182.5, 180 and, as a renewal compares only the fee, 2.5. Without the fee the
  // current ones are 180, 180 and 0, so the first and third differ.
  const payables = [
    ...membershipPayables([purchaseOf(false), purchaseOf(false)]),
    ...membershipPayables([purchaseOf(true)]),
  ];
  expect(payables.map((payable) => priceReason(payable, undefined, { one: now })?.text)).toEqual(
    reasons,
  );
});

const costing = (Price: Amount, IsActive = true) =>
  ({
    Setup: { adult: { IsActive, PaymentOptions: { Yearly: { IsActive: true, Price } } } },
  }) as object as MembershipSetup;
// A new membership keeps the price of its row, 180 - 10 = 170, even if the type now costs 200. A
// renewal takes the new price, 200 - 10 = 190. A type that is inactive or missing gives no price.
it.each([
  { what: 'a new membership', isRenewal: false, setup: costing('200'), price: 170 },
  { what: 'a renewal', isRenewal: true, setup: costing('£200'), price: 190 },
  { what: 'a renewal of a withdrawn type', isRenewal: true, setup: costing('200', false) },
  { what: 'a renewal without a setup', isRenewal: true, setup: undefined },
])('$what now costs $price after a discount of 10', ({ isRenewal, setup, price }) => {
  const [payable] = basketPrices([purchaseOf(isRenewal)], [[{ name: 'Club', value: '10' }]]);
  const { shown, current } = payable!.price as ExpectedPrice;
  expect([shown, asMoney(current!(setup as never))?.toNumber()]).toEqual([170, price]);
});
