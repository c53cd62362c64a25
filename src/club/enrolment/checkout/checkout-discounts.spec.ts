import { describe, expect, it } from 'vitest';
import { discountedItems, hasUnpaidSiblingPlace } from './checkout-discounts.ts';
import { initialCheckoutItems } from './initial-checkout-items.ts';
import type { PaymentRow } from './payment-rows.ts';

const mia = { MemberKey: 'mia', ParentMemberKey: 'sam' };
const leo = { MemberKey: 'leo', ParentMemberKey: 'sam' };

it.each([
  { when: 'the later sibling is still to be paid', places: [mia, leo], granted: true },
  {
    when: 'only the earlier one has been paid',
    places: [{ ...mia, AmountPayStatus: 'Paid' as const }, leo],
    granted: true,
  },
  {
    when: 'the later one has been paid',
    places: [mia, { ...leo, AmountPayStatus: 'Pending Verification' as const }],
    granted: false,
  },
  { when: 'one child holds both places', places: [mia, mia], granted: false },
  {
    when: 'nobody is a child',
    places: [{ MemberKey: 'sam', ParentMemberKey: '' }, { MemberKey: 'ann' }],
    granted: false,
  },
])('grants the sibling discount: $granted, when $when', ({ places, granted }) => {
  expect(hasUnpaidSiblingPlace(places)).toBe(granted);
});

const place = { SessionKey: 'tennis', SessionName: 'Tennis', CoachKey: 'ben' };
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

const entry = (DiscountCode: string, PercentageValue: string, changes: object = {}) => ({
  DiscountCode,
  DiscountName: DiscountCode,
  PercentageValue,
  IsActive: true,
  ...changes,
});
const sibling = entry('1002', '10');
const inTime = entry('1000', '50');
const club = entry('10003', '10');

describe('a due costs', () => {
  const price = (
    row: PaymentRow,
    activity: object[],
    ofClub: object[] = [],
    day = '2025-03-07',
  ) => {
    const items = initialCheckoutItems([row], { paysMonths: false, today: day });
    const granted = { activity, club: ofClub, forSiblings: true };
    return discountedItems(items, granted, new Date(`${day}T23:30`))[0];
  };

  it.each([
    { when: 'siblings get something off', row: term(), activity: [sibling], fee: '36' },
    {
      when: 'it is the own one of the signed-in member',
      row: term({ ParentMemberKey: '' }),
      activity: [sibling],
      fee: '40',
    },
    {
      when: 'each discount goes on from what the one before has left',
      row: term(),
      activity: [sibling, inTime],
      club: [club],
      fee: '16.2',
    },
    {
      when: 'it is paid a day late',
      row: term(),
      activity: [inTime],
      day: '2025-03-08',
      fee: '40',
    },
    { when: 'it has no pay-by date', row: term({ PayByDate: '' }), activity: [inTime], fee: '40' },
    {
      when: 'a discount is off or of another kind',
      row: term(),
      activity: [entry('1002', '10', { IsActive: false }), entry('1001', '10')],
      fee: '40',
    },
    { when: "the club's first discount is another", row: term(), club: [sibling, club], fee: '40' },
    { when: 'it is a month', row: month, activity: [inTime], club: [club], fee: '36' },
  ])('$fee when $when', ({ row, activity = [], club: ofClub, day, fee }) => {
    expect(price(row, activity, ofClub, day)?.SessionFee).toBe(fee);
  });

  it.each([
    {
      when: 'its early payment date is still to come',
      date: '2025-03-09',
      dues: ['15.00', '30.00'],
    },
    { when: 'it has begun', date: '2025-03-07', dues: ['30', '60'] },
    { when: 'it has none', date: undefined, dues: ['30', '60'] },
  ])('$dues by installment when $when', ({ date, dues }) => {
    const item = price(inInstallments(date), [entry('1000', '10'), inTime, sibling]);
    expect(
      item?.PaymentOption === 104 && item.Installment.map(({ AmountDue }) => AmountDue),
    ).toEqual(dues);
    // Only who pays all at once gets the discounts of the session itself.
    expect(item?.SessionFee).toBe('81');
  });
});
