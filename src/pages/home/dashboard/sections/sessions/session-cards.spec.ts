/*
 * Checks how enrolment rows become session cards. The first test lays a few fields over one base
 * row and compares the payment on the card, case by case. The second gives a weekly place several
 * dates and checks which of them get a card and what these show.
 */
import type { EnrolmentRow, MonthOfPlace } from '../../../../../club/enrolment/enrolment-rows.ts';
import { sessionCards } from './session-cards.ts';

/**
 * The cast allows a row with just the fields that these tests need. It has no payment status or
 * option, so each case adds its own.
 */
const place = {
  $key: 'tennis',
  key: 'mia',
  FirstName: 'Mia',
  LastName: 'Hartley',
  SessionName: 'Junior Tennis',
  CoachName: 'Ben Okoro',
  ClubName: 'Riverside',
  Days: 'Tue,Thu',
  StartTime: '17:05',
  EndTime: '18:05',
  AmountDue: '84.00',
} as EnrolmentRow;
const due = { AmountPayStatus: 'Due' } as const;
/**
 * Month and day have no leading zeros here, yet the card is expected to show `05-Mar`.
 */
const paid = { AmountPayStatus: 'Paid', TransactionDate: '2025-3-5' } as const;
const paidMonth = { ...paid, Key: 'Mar-2025', IsActive: true } as MonthOfPlace;

// The option occurs as a number and as a string, and both have to work. An installment shows
// `FullInstallmentAmount`, 180.00, and not the 84.00 of the base row. For a due month,
// `IsSubScribed` decides: 1 gives `scheduled`, 0 gives `due`.
it.each<{ when: string; fields: Partial<EnrolmentRow>; payment: unknown }>([
  { when: 'a term is due', fields: due, payment: { kind: 'due', amount: '84.00' } },
  { when: 'a term is paid', fields: paid, payment: { kind: 'paid', on: '05-Mar' } },
  {
    when: 'a payment is being checked',
    fields: { AmountPayStatus: 'Pending Verification', TransactionDate: '' },
    payment: { kind: 'paid' },
  },
  { when: 'nothing is owed', fields: { AmountPayStatus: '' }, payment: undefined },
  {
    when: 'an installment is due',
    fields: { PaymentOption: 104, ShowPaymentButton: true, FullInstallmentAmount: '180.00' },
    payment: { kind: 'due', amount: '180.00' },
  },
  {
    when: 'no installment is due',
    fields: { PaymentOption: '104', ShowPaymentButton: false },
    payment: { kind: 'paid' },
  },
  {
    when: 'a subscription pays the month',
    fields: { PaymentOption: 101, ...due, IsSubScribed: 1 },
    payment: { kind: 'scheduled', amount: '84.00' },
  },
  {
    when: 'the member pays the month',
    fields: { PaymentOption: 101, ...due, IsSubScribed: 0 },
    payment: { kind: 'due', amount: '84.00' },
  },
  {
    when: 'a monthly place is paid as a whole',
    fields: { PaymentOption: 101, ...paid, TransactionDate: '05-Mar', IsSubScribed: 1 },
    payment: { kind: 'paid', on: '05-Mar' },
  },
  {
    when: 'each month is paid',
    fields: { PaymentOption: 101, ...due, AmountDue: '0.00', MonthlySession: [paidMonth] },
    payment: { kind: 'paid' },
  },
  { when: 'the option is unknown', fields: { PaymentOption: 103, ...due }, payment: undefined },
])('shows the payment $payment when $when', ({ fields, payment }) => {
  const [card] = sessionCards([{ ...place, ...fields }]);
  // `toEqual` ignores properties that are undefined, so `{ kind: 'paid' }` also matches a payment
  // whose `on` is undefined.
  expect(card?.payment).toEqual(payment);
});

it('shows a card for each date of a weekly place', () => {
  // These differ from the day and times of the base row, so the test shows that a date's own
  // values win: 09:00 instead of 17:05.
  const times = { Day: 'Sat', StartTime: '09:00', EndTime: '10:00' };
  const date = { IsActive: true, IsPresent: true, IsShow: true, ...times };
  // Four dates, of which two get a card: `over` drops out through `IsShow` and `cancelled` through
  // `IsPresent`. The dates come in two notations, and both must end up as day and month, `05-Jan`
  // and `12-Jan`.
  const WeeklySession = [
    {
      ...date,
      ...due,
      Key: 'a',
      SessionDate: '05-Jan-2021',
      SessionName: 'Week 1',
      AmountDue: 8.5,
    },
    { ...date, ...paid, Key: 'b', SessionDate: '2021-01-12' },
    { ...date, Key: 'over', SessionDate: '2020-12-28', IsShow: false },
    { ...date, Key: 'cancelled', SessionDate: '2021-01-19', IsPresent: false },
  ];
  // `toMatchObject` lets a card have further properties, but the array must have exactly two cards
  // in this order. The first date has a name of its own, which follows the place's name in
  // brackets.
  expect(sessionCards([{ ...place, PaymentOption: '102', WeeklySession }])).toMatchObject([
    {
      when: ['05-Jan', 'Sat', '09:00', '10:00'],
      who: 'Mia Hartley',
      what: ['Junior Tennis (Week 1)', 'Ben Okoro · Riverside'],
      payment: { kind: 'due', amount: 8.5 },
    },
    { when: ['12-Jan', 'Sat', '09:00', '10:00'], payment: { kind: 'paid', on: '05-Mar' } },
  ]);
});
