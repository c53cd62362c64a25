import { TestBed } from '@angular/core/testing';
import type { Json } from '../../../../local-platform/database/record-tree.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { mockRequests } from '../../../testing/mock-requests.ts';
import { duePlace, installmentDue, PayingFamily, termDue } from '../../../testing/paying-family.ts';
import { toasts } from '../../../testing/screen.ts';
import { PaymentParties } from '../../payment/payment-parties.ts';
import { checkoutTotals } from '../checkout/checkout-totals.ts';
import { type CheckoutState, EnrolmentCheckout } from './enrolment-checkout.ts';

const paid = { ...duePlace, AmountPayStatus: 'Paid' };
const pending = { ...duePlace, AmountPayStatus: 'Pending Verification' };
const [mia, leo] = [termDue('Mia'), termDue('Leo')];
const month = termDue('Mia', { PaymentOption: 101, MonthlySessionKey: 'Mar-2025' });
/** All at once for 80.00, or 45.00 each. */
const installments = installmentDue('Mia', {
  SessionFee: '80.00',
  ApplyFullSessionAmount: true,
  Installment: ['January', 'February'].map((InstallmentName, index) => ({
    ...{ Key: `${index}`, InstallmentName, IsSelected: true, IsActive: true, IsAvailable: true },
    ...{ AmountDue: '45.00', TotalFeesAmount: '45.00', AmountPayStatus: 'Due' },
  })),
});
const parts = (first: string) => ({
  IsActive: true,
  Installment: { a0: null, 0: { AmountPayStatus: first }, 1: { AmountPayStatus: 'Due' } },
});

let family: PayingFamily;

beforeEach(async () => {
  mockRequests({});
  family = new PayingFamily();
  TestBed.configureTestingModule({
    providers: [...family.providers, EnrolmentCheckout, PaymentParties],
  });
  await family.signIn();
});

it.each<{
  when: string;
  items: CheckoutState['items'];
  isPayNow?: boolean;
  session?: Record<string, Json>;
  records: Record<string, Json>;
  told?: string;
  left?: string;
}>([
  { when: 'all are due', items: [mia, leo], records: { mia: duePlace, leo: duePlace } },
  {
    when: 'somebody has paid on another phone',
    items: [mia],
    records: { mia: paid },
    told: 'Junior Tennis (Mia Hartley) has already been paid.',
    left: '0.00',
  },
  {
    when: 'a transfer for one child is being checked',
    items: [mia, leo],
    records: { mia: pending, leo: duePlace },
    told: 'Junior Tennis (Mia Hartley) has already been paid, and the club is checking the payment.',
    left: '75.60',
  },
  {
    when: 'a month has been paid',
    items: [month],
    records: { mia: { ...duePlace, MonthlySession: { 'Mar-2025': paid } } },
    told: 'Junior Tennis, Mar-2025 (Mia Hartley) has already been paid.',
    left: '0.00',
  },
  {
    when: 'a card subscription pays the months by now',
    items: [month],
    records: { mia: { ...duePlace, IsSubScribed: 1, MonthlySession: { 'Mar-2025': duePlace } } },
    told: 'Junior Tennis, Mar-2025 (Mia Hartley) is already being paid by card.',
    left: '0.00',
  },
  { when: 'all installments are due', items: [installments], records: { mia: parts('Due') } },
  {
    when: 'an installment has been paid, and what is left is no longer the whole',
    items: [installments],
    records: { mia: parts('Paid') },
    told: 'Junior Tennis, January (Mia Hartley) has already been paid.',
    left: '45.00',
  },
  {
    when: 'a child has left the session',
    items: [mia],
    records: { mia: { ...duePlace, IsActive: false } },
    told: 'Junior Tennis (Mia Hartley) is no longer booked.',
    left: '0.00',
  },
  { when: 'the place comes with the payment', items: [mia], isPayNow: true, records: {} },
  {
    when: 'the place that comes with the payment was taken meanwhile',
    items: [mia],
    isPayNow: true,
    records: { mia: duePlace },
    told: 'Junior Tennis (Mia Hartley) is already booked.',
    left: '0.00',
  },
  {
    when: 'somebody else has taken the last place that would come with the payment',
    items: [mia],
    isPayNow: true,
    session: { GroupSize: 1 },
    records: { leo: duePlace },
    told: 'Junior Tennis (Mia Hartley) is now full.',
    left: '0.00',
  },
  {
    when: 'the club has taken away the session of the place that would come with the payment',
    items: [mia],
    isPayNow: true,
    session: { IsActive: false },
    records: {},
    told: 'Junior Tennis (Mia Hartley) is no longer available.',
    left: '0.00',
  },
])(
  'lets nobody pay what is paid: $when',
  async ({ items, isPayNow = false, session, records, told, left }) => {
    family.offer(session);
    for (const [child, place] of Object.entries(records)) family.book(child, place);
    const checkout = TestBed.inject(EnrolmentCheckout);
    checkout.show({ items, mailRows: [], totals: checkoutTotals(items), isPayNow });
    const before = checkout.state().totals;

    expect(await checkout.areStillPayable()).toBe(told === undefined);
    expect(toasts()).toEqual(told ? [told] : []);
    expect(checkout.state().totals.payable).toBe(left ?? before.payable);
    expect(checkout.areNone()).toBe(left === '0.00');
  },
);

it('takes nothing when the club does not answer, and the dues stay as they were', async () => {
  allowLoggedError('The records could not be looked at');
  family.database.refusedReads = ['Member/pc/riverside/mia'];
  const checkout = TestBed.inject(EnrolmentCheckout);
  checkout.show({ items: [mia], mailRows: [], totals: checkoutTotals([mia]), isPayNow: false });
  expect([await checkout.areStillPayable(), checkout.state().items]).toEqual([false, [mia]]);
});
