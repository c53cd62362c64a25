/*
 * Tests `DuesToPay.areOpen`, the check that runs just before session dues are paid. The cases
 * store places in the family's records, show a payment to the service and let it compare the two.
 * They expect a toast and a smaller total when something can't be paid any more, and an unchanged
 * payment otherwise. The last test refuses a read and expects the dues to stay.
 */
import { TestBed } from '@angular/core/testing';
import type { Json } from '../../../../local-platform/database/record-tree.ts';
import { allowFailure } from '../../../testing/failures.ts';
import { duePlace, installmentDue, PayingFamily, termDue } from '../../../testing/paying-family.ts';
import { toasts } from '../../../testing/screen.ts';
import { answerRequests } from '../../../testing/web-answers.ts';
import { PaymentParties } from '../../payment/payment-parties.ts';
import { dueTotals } from '../dues/due-totals.ts';
import { type DuesPayment, DuesToPay } from './dues-to-pay.ts';

/**
 * Differs from `pending` only in the status, which decides whether the toast adds that the club is
 * still checking the payment.
 */
const paid = { ...duePlace, AmountPayStatus: 'Paid' };
const pending = { ...duePlace, AmountPayStatus: 'Pending Verification' };
const [mia, leo] = [termDue('Mia'), termDue('Leo')];
/**
 * Option 101 pays a single month. Its key has to be the one under `MonthlySession` in the records
 * below.
 */
const month = termDue('Mia', { PaymentOption: 101, MonthlySessionKey: 'Mar-2025' });
/** All at once for 80.00, or 45.00 each. */
const installments = installmentDue('Mia', {
  SessionFee: '80.00',
  ApplyFullSessionAmount: true,
  Installment: ['January', 'February'].map((InstallmentName, place) => ({
    ...{ Key: `${place}`, InstallmentName, IsSelected: true, IsActive: true, IsAvailable: true },
    ...{ AmountDue: '45.00', TotalFeesAmount: '45.00', AmountPayStatus: 'Due' },
  })),
});
/**
 * Keys 0 and 1 are those of January and February in `installments`. Once `first` is "Paid", the
 * price of 80.00 for both no longer applies, and February's 45.00 is left.
 */
const parts = (first: string) => ({
  IsActive: true,
  Installment: { a0: null, 0: { AmountPayStatus: first }, 1: { AmountPayStatus: 'Due' } },
});

let family: PayingFamily;

beforeEach(async () => {
  answerRequests({});
  family = new PayingFamily();
  // `DuesToPay` isn't provided in root, because a page provides its own. The test module takes the
  // place of that page, and each test gets a new instance.
  TestBed.configureTestingModule({ providers: [...family.providers, DuesToPay, PaymentParties] });
  await family.signIn();
});

it.each<{
  when: string;
  dues: DuesPayment['dues'];
  isPayNow?: boolean;
  session?: Record<string, Json>;
  /**
   * Places by child, as stored when the check runs. An empty object means that nobody has a place
   * yet.
   */
  records: Record<string, Json>;
  /**
   * The one toast expected. Without it, the dues must all be open.
   */
  told?: string;
  /**
   * The payable total after the check. Without it, the total must not change.
   */
  left?: string;
}>([
  { when: 'all are due', dues: [mia, leo], records: { mia: duePlace, leo: duePlace } },
  {
    when: 'somebody has paid on another phone',
    dues: [mia],
    records: { mia: paid },
    told: 'Junior Tennis (Mia Hartley) has been paid already.',
    left: '0.00',
  },
  {
    when: 'a transfer for one child is being checked',
    dues: [mia, leo],
    records: { mia: pending, leo: duePlace },
    told: 'Junior Tennis (Mia Hartley) has been paid already, and the club is checking it.',
    left: '75.60',
  },
  {
    when: 'a month has been paid',
    dues: [month],
    records: { mia: { ...duePlace, MonthlySession: { 'Mar-2025': paid } } },
    told: 'Junior Tennis, Mar-2025 (Mia Hartley) has been paid already.',
    left: '0.00',
  },
  {
    when: 'a card subscription pays the months by now',
    dues: [month],
    records: { mia: { ...duePlace, IsSubScribed: 1, MonthlySession: { 'Mar-2025': duePlace } } },
    told: 'Junior Tennis, Mar-2025 (Mia Hartley) is paid by a card already.',
    left: '0.00',
  },
  { when: 'all installments are due', dues: [installments], records: { mia: parts('Due') } },
  {
    when: 'an installment has been paid, and what is left is no longer the whole',
    dues: [installments],
    records: { mia: parts('Paid') },
    told: 'Junior Tennis, January (Mia Hartley) has been paid already.',
    left: '45.00',
  },
  {
    when: 'a child has left the session',
    dues: [mia],
    records: { mia: { ...duePlace, IsActive: false } },
    told: 'Junior Tennis (Mia Hartley) is no longer booked.',
    left: '0.00',
  },
  { when: 'the place comes with the payment', dues: [mia], isPayNow: true, records: {} },
  {
    when: 'the place that comes with the payment was taken meanwhile',
    dues: [mia],
    isPayNow: true,
    records: { mia: duePlace },
    told: 'Junior Tennis (Mia Hartley) is booked already.',
    left: '0.00',
  },
  {
    when: 'somebody else has taken the last place that would come with the payment',
    dues: [mia],
    isPayNow: true,
    session: { GroupSize: 1 },
    records: { leo: duePlace },
    told: 'Junior Tennis (Mia Hartley) is full by now.',
    left: '0.00',
  },
  {
    when: 'the club has taken away the session of the place that would come with the payment',
    dues: [mia],
    isPayNow: true,
    session: { IsActive: false },
    records: {},
    told: 'Junior Tennis (Mia Hartley) is no longer offered.',
    left: '0.00',
  },
])(
  'lets nobody pay what is paid: $when',
  async ({ dues, isPayNow = false, session, records, told, left }) => {
    family.offer(session);
    for (const [child, place] of Object.entries(records)) family.book(child, place);
    const toPay = TestBed.inject(DuesToPay);
    // `show` takes `isPayNow` as it is, whereas `open` would also require option 100.
    toPay.show({ dues, mailRows: [], totals: dueTotals(dues), isPayNow });
    // Read before the check, because `areOpen` replaces the payment when it finds closed dues.
    const before = toPay.payment().totals;

    expect(await toPay.areOpen()).toBe(told === undefined);
    expect(toasts()).toEqual(told ? [told] : []);
    expect(toPay.payment().totals.payable).toBe(left ?? before.payable);
    // Nothing is left to pay exactly in the cases that end at 0.00.
    expect(toPay.areNone()).toBe(left === '0.00');
  },
);

it('takes nothing when the club does not answer, and the dues stay as they were', async () => {
  allowFailure('The records could not be looked at');
  // With this read refused there is no list of closed dues. `areOpen` must then answer false,
  // because an unknown state doesn't count as open.
  family.database.refusedReads = ['Member/pc/riverside/mia'];
  const toPay = TestBed.inject(DuesToPay);
  toPay.show({ dues: [mia], mailRows: [], totals: dueTotals([mia]), isPayNow: false });
  // The array is evaluated from left to right, so the dues are read after the check has finished.
  expect([await toPay.areOpen(), toPay.payment().dues]).toEqual([false, [mia]]);
});
