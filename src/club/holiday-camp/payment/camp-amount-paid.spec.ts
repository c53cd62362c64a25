/*
 * Checks what a family has paid for one child's place in one camp, read through `CampAmountsPaid`
 * from an in-memory database. The same stored requests serve all cases: a case picks some by key,
 * adds the place's sessions and `AmountPaid`, and names the amount to expect. The default of 50.00
 * differs from every sum worked out in the cases, so that answer shows that the place's own amount
 * was used.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { DATABASE } from '../../../services/cloud/database.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import type { PayStatus } from '../../payment/amounts/payment-fields.ts';
import type { BookedCampSession } from '../booked-camp.ts';
import { CampAmountsPaid } from './camp-amount-paid.ts';

/**
 * Spreading the list gives an object with the keys 0, 1 and so on. Without discounts it's empty,
 * and the full fee counts.
 */
const item = (CampFee: string, ...discounts: string[]) => ({
  CampKey: 'summer',
  MemberKey: 'leo',
  CampFee,
  Discount: { ...discounts.map((DiscountApplied) => ({ DiscountApplied })) },
});
/** Everything else in the basket, which the total includes too. */
const others = {
  sister: { ...item('35.00'), MemberKey: 'mia' },
  otherCamp: { ...item('22.00'), CampKey: 'football' },
};
/**
 * The sister shares the camp and the other camp shares the child, so the right item is found only
 * if both keys match.
 */
const card = (own: object, IsPaid = true) => ({
  PaymentMode: 'Online',
  IsPaid,
  TotalAmount: '99.00',
  CampDetails: { ...others, own },
});
/**
 * Stays unpaid in the request, so it counts only if a session with its key is paid or pending.
 */
const cash = (own: object) => ({ ...card(own, false), PaymentMode: 'Cash' });

/**
 * `first` comes to 35.00 − 1.75 − 3.33 = 29.92 and `inCash` to 20.00 − 2.00 = 18.00, so together
 * they make 47.92.
 */
const requests = {
  first: card(item('35.00', '1.75', '3.33')),
  second: card(item('20.00')),
  inCash: cash(item('20.00', '2.00')),
  abandoned: card(item('35.00'), false),
  forOthers: card({}),
};
const session = (TransactionNo: string, AmountPayStatus: PayStatus): BookedCampSession => ({
  Key: TransactionNo,
  TransactionNo,
  AmountPayStatus,
  IsActive: true,
});

it.each<{
  when: string;
  payments: string[];
  sessions?: BookedCampSession[];
  /**
   * Before discounts. If the payments that the sessions name have fees below it, all payments
   * count: with 55.00 and only the 20.00 of `second` named, `first` counts too.
   */
  AmountPaid?: string;
  paid: string;
}>([
  { when: 'it had discounts', payments: ['first'], paid: '29.92' },
  { when: 'sessions were added later', payments: ['first', 'second'], paid: '49.92' },
  {
    when: 'the club has yet to verify the cash for the added sessions',
    payments: ['first', 'inCash'],
    sessions: [session('first', 'Paid'), session('inCash', 'Pending Verification')],
    paid: '47.92',
  },
  {
    when: 'the club never got the cash, and a card has paid',
    payments: ['inCash', 'second'],
    sessions: [session('second', 'Paid')],
    paid: '20.00',
  },
  {
    when: 'it was booked and paid again after the club had cancelled it',
    payments: ['first', 'second'],
    sessions: [session('second', 'Paid')],
    AmountPaid: '20.00',
    paid: '20.00',
  },
  {
    when: 'it was booked again after the club had cancelled it, but not paid',
    payments: ['first'],
    sessions: [session('', 'Due')],
    AmountPaid: '0.00',
    paid: '0.00',
  },
  {
    when: 'one of its sessions names no payment',
    payments: ['first', 'second'],
    sessions: [session('', 'Paid'), session('second', 'Paid')],
    AmountPaid: '55.00',
    paid: '49.92',
  },
  { when: 'another payment was abandoned', payments: ['first', 'abandoned'], paid: '29.92' },
  { when: 'it names no payment', payments: [], paid: '50.00' },
  { when: 'the club recorded one by hand', payments: ['first', 'by hand'], paid: '50.00' },
  { when: "a payment doesn't include it", payments: ['first', 'forOthers'], paid: '50.00' },
  { when: "the payments can't be read", payments: ['refused'], paid: '50.00' },
])(
  'a place cost $paid if $when',
  async ({ payments, sessions = [], AmountPaid = '50.00', paid }) => {
    allowLoggedError('A read failed');
    const database = new MemoryDatabase({ PaymentGatewayInfo: { HolidayCamp: requests } });
    // `by hand` needs no setup like this, because no request is stored under that key.
    database.failingReads = ['PaymentGatewayInfo/HolidayCamp/refused'];
    TestBed.configureTestingModule({ providers: [{ provide: DATABASE, useValue: database }] });
    const place = {
      $key: 'summer',
      MemberKey: 'leo',
      AmountPaid,
      Transaction: Object.fromEntries(payments.map((key) => [key, { TransactionNo: key }])),
      Session: sessions,
    };
    expect(await firstValueFrom(TestBed.inject(CampAmountsPaid).live(place))).toBe(paid);
  },
);
