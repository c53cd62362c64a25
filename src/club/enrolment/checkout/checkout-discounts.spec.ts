/*
 * Checks which families get the sibling discount and what an item costs once its discounts are
 * taken off. Small builders make payment rows and discount entries, and the `price` helper sends
 * one row through `initialCheckoutItems` and then `discountedItems`, as the page does. The
 * expected fees come from taking percentages off in the order of the list, so the order of the
 * entries matters.
 */
import { describe, expect, it } from 'vitest';
import { discountedItems, hasUnpaidSiblingPlace } from './checkout-discounts.ts';
import { initialCheckoutItems } from './initial-checkout-items.ts';
import type { PaymentRow } from './payment-rows.ts';

const mia = { MemberKey: 'mia', ParentMemberKey: 'sam' };
const leo = { MemberKey: 'leo', ParentMemberKey: 'sam' };

// Order decides here: only a place that comes later in the list has to be unpaid. With mia paid
// and leo unpaid after her the discount is granted, but with leo's payment pending it isn't,
// although mia still owes. A blank or absent `ParentMemberKey` never matches.
it.each([
  { when: 'the later place is unpaid', places: [mia, leo], granted: true },
  {
    when: 'only the earlier place has been paid',
    places: [{ ...mia, AmountPayStatus: 'Paid' as const }, leo],
    granted: true,
  },
  {
    when: 'the later place has been paid',
    places: [mia, { ...leo, AmountPayStatus: 'Pending Verification' as const }],
    granted: false,
  },
  { when: 'both places belong to one child', places: [mia, mia], granted: false },
  {
    when: 'nobody is a child',
    places: [{ MemberKey: 'sam', ParentMemberKey: '' }, { MemberKey: 'ann' }],
    granted: false,
  },
])('grants the sibling discount: $granted, when $when', ({ places, granted }) => {
  expect(hasUnpaidSiblingPlace(places)).toBe(granted);
});

const place = { SessionKey: 'tennis', SessionName: 'Tennis', CoachKey: 'ben' };
/**
 * The pay-by date has no leading zeros on purpose. Compared as plain text, "2025-03-08" would come
 * before "2025-3-7", and the late payment would still get its discount.
 */
const term = (changes: object = {}) =>
  ({
    ...place,
    ...mia,
    PaymentOption: 100,
    Fee: '40',
    PayByDate: '2025-3-7',
    ...changes,
  }) as object as PaymentRow;
const month = { ...place, ...mia, PaymentOption: 101, Fee: '40' } as PaymentRow;
const inInstallments = (EarlyPaymentDate?: string) =>
  ({
    ...place,
    ...mia,
    PaymentOption: 104,
    Fee: '90',
    Installment: ['30', '60'].map((amount) => ({
      Key: amount,
      TotalFeesAmount: amount,
      AmountDue: amount,
      EarlyPaymentDate,
    })),
  }) as object as PaymentRow;

/**
 * `changes` is spread last, so a case can override `IsActive`.
 */
const entry = (DiscountCode: string, PercentageValue: string, changes: object = {}) => ({
  DiscountCode,
  DiscountName: DiscountCode,
  PercentageValue,
  IsActive: true,
  ...changes,
});
const sibling = entry('1002', '10');
const onTime = entry('1000', '50');
const club = entry('10003', '10');

describe('an item costs', () => {
  const price = (
    row: PaymentRow,
    activity: object[],
    clubDiscounts: object[] = [],
    day = '2025-03-07',
  ) => {
    const items = initialCheckoutItems([row], { paysMonths: false, today: day });
    // The family always qualifies here, so only the row's own `ParentMemberKey` decides whether
    // the sibling discount is taken off.
    const granted = { activity, club: clubDiscounts, forSiblings: true };
    // Half an hour before midnight, local time, shows that the pay-by day counts to its end.
    return discountedItems(items, granted, new Date(`${day}T23:30`))[0];
  };

  // With several discounts, 40 less 10% is 36, less 50% is 18, and less the club's 10% is 16.2.
  // The club list is cut to its first entry before the code is checked, so a valid club discount
  // in second place has no effect.
  it.each([
    { when: 'there is a sibling discount', row: term(), activity: [sibling], fee: '36' },
    {
      when: "it is the member's own place",
      row: term({ ParentMemberKey: '' }),
      activity: [sibling],
      fee: '40',
    },
    {
      when: 'several discounts apply in turn',
      row: term(),
      activity: [sibling, onTime],
      club: [club],
      fee: '16.2',
    },
    {
      when: 'it is paid a day late',
      row: term(),
      activity: [onTime],
      day: '2025-03-08',
      fee: '40',
    },
    { when: 'it has no pay-by date', row: term({ PayByDate: '' }), activity: [onTime], fee: '40' },
    {
      when: 'discounts are inactive or another kind',
      row: term(),
      activity: [entry('1002', '10', { IsActive: false }), entry('1001', '10')],
      fee: '40',
    },
    {
      when: 'the first club discount is another kind',
      row: term(),
      club: [sibling, club],
      fee: '40',
    },
    { when: 'it is for a month', row: month, activity: [onTime], club: [club], fee: '36' },
  ])('$fee when $when', ({ row, activity = [], club: clubDiscounts, day, fee }) => {
    expect(price(row, activity, clubDiscounts, day)?.SessionFee).toBe(fee);
  });

  it.each([
    {
      when: 'there is still time for the early payment discount',
      date: '2025-03-09',
      amounts: ['15.00', '30.00'],
    },
    {
      when: 'it is too late for the early payment discount',
      date: '2025-03-07',
      amounts: ['30', '60'],
    },
    { when: 'it has no early payment date', date: undefined, amounts: ['30', '60'] },
  ])('$amounts in installments when $when', ({ date, amounts }) => {
    // Two on-time discounts are passed to show that they don't add up on installments. Each is
    // worked out from `TotalFeesAmount`, so the later 50% replaces the 10%: 30 becomes 15.00, not
    // 13.50.
    const item = price(inInstallments(date), [entry('1000', '10'), onTime, sibling]);
    expect(
      item?.PaymentOption === 104 && item.Installment.map(({ AmountDue }) => AmountDue),
    ).toEqual(amounts);
    // The session's own discounts only apply if all installments are paid at once.
    expect(item?.SessionFee).toBe('81');
  });
});
