import { TestBed } from '@angular/core/testing';
import type { Json } from '../../../../local-platform/database/record-tree.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { mockRequests } from '../../../testing/mock-requests.ts';
import {
  installmentsToPay,
  PayingFamily,
  termToPay,
  unpaidPlace,
} from '../../../testing/paying-family.ts';
import { toasts } from '../../../testing/screen.ts';
import { PaymentParties } from '../../payment/payment-parties.ts';
import { checkoutTotals } from '../checkout/checkout-totals.ts';
import { type CheckoutState, EnrolmentCheckout } from './enrolment-checkout.ts';

const paid = { ...unpaidPlace, AmountPayStatus: 'Paid' };
const pending = { ...unpaidPlace, AmountPayStatus: 'Pending Verification' };
const [mia, leo] = [termToPay('Mia'), termToPay('Leo')];
const month = termToPay('Mia', { PaymentOption: 101, MonthlySessionKey: 'Mar-2025' });
/** 80.00 for both at once, or 45.00 each. */
const installments = installmentsToPay('Mia', {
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
  message?: string;
  newTotal?: string;
}>([
  { when: 'everything is due', items: [mia, leo], records: { mia: unpaidPlace, leo: unpaidPlace } },
  {
    when: 'someone has paid on another phone',
    items: [mia],
    records: { mia: paid },
    message: 'Junior Tennis (Mia Hartley) has already been paid.',
    newTotal: '0.00',
  },
  {
    when: "one child's transfer is being verified",
    items: [mia, leo],
    records: { mia: pending, leo: unpaidPlace },
    message:
      'Junior Tennis (Mia Hartley) has already been paid, and the club is checking the payment.',
    newTotal: '75.60',
  },
  {
    when: 'a month has been paid',
    items: [month],
    records: { mia: { ...unpaidPlace, MonthlySession: { 'Mar-2025': paid } } },
    message: 'Junior Tennis, Mar-2025 (Mia Hartley) has already been paid.',
    newTotal: '0.00',
  },
  {
    when: 'a card subscription now pays for it',
    items: [month],
    records: {
      mia: { ...unpaidPlace, IsSubScribed: 1, MonthlySession: { 'Mar-2025': unpaidPlace } },
    },
    message: 'Junior Tennis, Mar-2025 (Mia Hartley) is already being paid by card.',
    newTotal: '0.00',
  },
  { when: 'all installments are due', items: [installments], records: { mia: parts('Due') } },
  {
    when: 'one of the installments has been paid',
    items: [installments],
    records: { mia: parts('Paid') },
    message: 'Junior Tennis, January (Mia Hartley) has already been paid.',
    newTotal: '45.00',
  },
  {
    when: 'a child has left the session',
    items: [mia],
    records: { mia: { ...unpaidPlace, IsActive: false } },
    message: 'Junior Tennis (Mia Hartley) is no longer booked.',
    newTotal: '0.00',
  },
  { when: 'the payment also books the place', items: [mia], isPayNow: true, records: {} },
  {
    when: 'the place to book has since been booked',
    items: [mia],
    isPayNow: true,
    records: { mia: unpaidPlace },
    message: 'Junior Tennis (Mia Hartley) is already booked.',
    newTotal: '0.00',
  },
  {
    when: 'the last place to book has been taken',
    items: [mia],
    isPayNow: true,
    session: { GroupSize: 1 },
    records: { leo: unpaidPlace },
    message: 'Junior Tennis (Mia Hartley) is now full.',
    newTotal: '0.00',
  },
  {
    when: 'the session to book has been withdrawn',
    items: [mia],
    isPayNow: true,
    session: { IsActive: false },
    records: {},
    message: 'Junior Tennis (Mia Hartley) is no longer available.',
    newTotal: '0.00',
  },
])(
  'checks what can still be paid when $when',
  async ({ items, isPayNow = false, session, records, message, newTotal }) => {
    family.offer(session);
    for (const [child, place] of Object.entries(records)) family.book(child, place);
    const checkout = TestBed.inject(EnrolmentCheckout);
    checkout.show({ items, mailRows: [], totals: checkoutTotals(items), isPayNow });
    const before = checkout.state().totals;

    expect(await checkout.areStillPayable()).toBe(message === undefined);
    expect(toasts()).toEqual(message ? [message] : []);
    expect(checkout.state().totals.payable).toBe(newTotal ?? before.payable);
    expect(checkout.isEmpty()).toBe(newTotal === '0.00');
  },
);

it('takes no payment when the database does not respond, and keeps the items', async () => {
  allowLoggedError("The records couldn't be read");
  family.database.failingReads = ['Member/pc/riverside/mia'];
  const checkout = TestBed.inject(EnrolmentCheckout);
  checkout.show({ items: [mia], mailRows: [], totals: checkoutTotals([mia]), isPayNow: false });
  expect([await checkout.areStillPayable(), checkout.state().items]).toEqual([false, [mia]]);
});
