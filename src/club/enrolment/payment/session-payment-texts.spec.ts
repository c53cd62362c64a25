/*
 * Checks the texts about a session payment: receipt lines, lines for the staff and the description
 * for the payment service. Small factories build checkout items and mail rows that match by
 * session and member, and each test changes just the fields it is about. The tests cover the
 * matching of rows to items, the paid amount and the fallback without a row.
 */
import { expect, it } from 'vitest';
import type { CheckoutItem } from '../checkout/checkout-items.ts';
import type { MailRow } from '../checkout/payment-rows.ts';
import { paymentDescription, receiptLines, staffLines } from './session-payment-texts.ts';

/**
 * The fee has one decimal, so the expected £75.60 also checks the formatting.
 */
const item = (MemberKey: string, MemberName: string, changes: object = {}) =>
  ({
    PaymentOption: 100,
    SessionKey: 'tennis',
    SessionName: 'Tennis',
    CoachKey: 'ben',
    CoachName: 'Ben Okoro',
    SessionFee: '75.6',
    IsSelected: true,
    MemberKey,
    MemberName,
    ...changes,
  }) as CheckoutItem;
const row = (MemberKey: string, UserName: string, changes: object = {}): MailRow => ({
  $key: 'tennis',
  MemberKey,
  UserName,
  SessionName: 'Tennis',
  Days: 'Tue',
  StartTime: '17:05',
  CoachName: 'Ben Okoro',
  ClubName: 'Riverside',
  ...changes,
});

/**
 * Sam isn't selected, so receipt and staff lines leave him out. The payment description doesn't
 * filter and still names him.
 */
const items = [item('mia', 'Mia'), item('leo', 'Leo'), item('sam', 'Sam', { IsSelected: false })];

// The rows are in the opposite order, so matching by position would swap the children. The lines
// follow the items.
it('names each child of a session, in any order of the rows', () => {
  const rows = [row('leo', 'Leo'), row('mia', 'Mia')];
  expect(receiptLines(items, rows)).toEqual([
    'Mia: Tennis - Tue - 17:05 - Ben Okoro - Riverside',
    'Leo: Tennis - Tue - 17:05 - Ben Okoro - Riverside',
  ]);
  expect(staffLines(items, rows, '£')).toEqual([
    { text: 'Mia paid £75.60 for Tennis:Tue:17:05 at Riverside', coachKey: 'ben' },
    { text: 'Leo paid £75.60 for Tennis:Tue:17:05 at Riverside', coachKey: 'ben' },
  ]);
});

it.each([
  { when: 'an installment is paid', isWhole: false, paid: '57.00' },
  { when: 'all are paid at once', isWhole: true, paid: '180.00' },
])('tells the staff the paid amount when $when', ({ isWhole, paid }) => {
  // Both installments together are due at 114.00, so 180.00 can only come from `SessionFee`.
  const open = { IsActive: true, IsAvailable: true, AmountPayStatus: 'Due', AmountDue: '57.00' };
  const academy = item('mia', 'Mia', {
    PaymentOption: 104,
    SessionFee: '180.00',
    ApplyFullSessionAmount: isWhole,
    Installment: [
      { ...open, Key: 'one', IsSelected: true },
      { ...open, Key: 'two', IsSelected: isWhole },
    ],
  });
  const [line] = staffLines([academy], [row('mia', 'Mia')], '£');
  expect(line?.text).toBe(`Mia paid £${paid} for Tennis:Tue:17:05 at Riverside`);
});

it('distinguishes the dates of a weekly session', () => {
  // The items have no member name, so "Mia" has to come from the row. Session and member are the
  // same in both rows, and only `WeeklyKey` tells them apart.
  const dates = ['one', 'two'].map((WeeklySessionKey) =>
    item('mia', '', { PaymentOption: 102, WeeklySessionKey }),
  );
  const rows = [
    row('mia', 'Mia', { WeeklyKey: 'two', Days: 'Sat' }),
    row('mia', 'Mia', { WeeklyKey: 'one' }),
  ];
  // The first 17 characters end just after the day.
  expect(receiptLines(dates, rows).map((line) => line.slice(0, 17))).toEqual([
    'Mia: Tennis - Tue',
    'Mia: Tennis - Sat',
  ]);
});

// Days, time and club are unknown here. Their separators and the " at " have to disappear with
// them.
it('uses the fields of the item if it has no mail row', () => {
  const [mia] = items;
  expect(receiptLines([mia!], [])).toEqual(['Mia: Tennis - Ben Okoro']);
  expect(staffLines([mia!], [], '')[0]?.text).toBe('Mia paid 75.60 for Tennis');
});

// A term repeats the session for each item, months use the place instead of the items, and
// installments add nothing after the colon.
it.each([
  { of: 'terms', option: 100, text: 'QRN-Group Session:Tennis,Tennis,Tennis,Mia,Leo,Sam,' },
  { of: 'months', option: 101, text: 'QRN-Monthly Session:Tennis(Mia Hartley)' },
  { of: 'installments', option: 104, text: 'QRN-Group Session:' },
])('describes a payment of $of', ({ option, text }) => {
  const place = { ClubName: 'QRN', SessionName: 'Tennis', FirstName: 'Mia', LastName: 'Hartley' };
  const paid = items.map((one) => ({ ...one, PaymentOption: option }) as CheckoutItem);
  expect(paymentDescription(place, paid)).toBe(text);
});
