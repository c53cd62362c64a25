/*
 * Tests `EnrolmentCheckout.areStillPayable`, which compares the items on a payment page with the
 * club's records just before money is taken. The first table covers items that are paid,
 * cancelled, full or withdrawn: they drop out and the total shrinks. The second covers prices that
 * changed or aren't set, where the start page reloads. The remaining tests cover discounts, which
 * are looked at only after the items have passed, and a database that fails.
 */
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
import { withInstallmentToggled } from '../checkout/checkout-items.ts';
import { checkoutTotals } from '../checkout/checkout-totals.ts';
import { type CheckoutState, EnrolmentCheckout } from './enrolment-checkout.ts';

/**
 * Only the status differs from an unpaid place. `pending` closes an item just as `paid` does, but
 * with a message that the club is still checking.
 */
const paid = { ...unpaidPlace, AmountPayStatus: 'Paid' };
const pending = { ...unpaidPlace, AmountPayStatus: 'Pending Verification' };
const [mia, leo] = [termToPay('Mia'), termToPay('Leo')];
/**
 * Option 101 charges for one month, which is looked up by this key under `MonthlySession` of the
 * place.
 */
const month = termToPay('Mia', { PaymentOption: 101, MonthlySessionKey: 'Mar-2025' });
/** 80.00 for both at once, or 45.00 each. */
const installments = installmentsToPay('Mia', {
  Fee: '80.00',
  SessionFee: '80.00',
  ApplyFullSessionAmount: true,
  Installment: ['January', 'February'].map((InstallmentName, index) => ({
    Key: `${index}`,
    InstallmentName,
    IsSelected: true,
    IsActive: true,
    IsAvailable: true,
    AmountDue: '45.00',
    TotalFeesAmount: '45.00',
    AmountPayStatus: 'Due',
  })),
});
/**
 * The place as the club has stored it. `FullInstallmentAmount` is the price for both installments
 * at once, and `AmountDue` is January's own price. The defaults match `installments`, so a test
 * changes just the price that it is about.
 */
const parts = (first: string, FullInstallmentAmount = '80.00', AmountDue = '45.00') => ({
  IsActive: true,
  FullInstallmentAmount,
  Installment: {
    a0: null,
    0: { AmountPayStatus: first, AmountDue },
    1: { AmountPayStatus: 'Due', AmountDue: '45.00' },
  },
});
/**
 * Takes February out of the selection. January alone costs its own 45.00, not a part of the 80.00
 * for both, so a stored `AmountDue` of 50.00 counts as a new price.
 */
const firstInstallment = withInstallmentToggled(installments, '1');

let family: PayingFamily;

beforeEach(async () => {
  mockRequests({});
  family = new PayingFamily();
  // `EnrolmentCheckout` isn't provided in root, because a page provides its own. Here the test
  // module does, so no state passes from one test to the next.
  TestBed.configureTestingModule({
    providers: [...family.providers, EnrolmentCheckout, PaymentParties],
  });
  await family.signIn();
});

it.each<{
  when: string;
  items: CheckoutState['items'];
  /**
   * If true, the payment itself books the place. An active place for the same term then closes the
   * item, whereas without this flag the place has to exist.
   */
  isPayNow?: boolean;
  /**
   * Changes to the session on offer. With "£84" for members and "99" for others, an item with
   * `IsEnable` stays payable, so the member price is compared and the currency sign doesn't
   * matter.
   */
  session?: Record<string, Json>;
  /**
   * Stored places by child. Dates matter here: a paid place that ends on 2099-07-31 doesn't block
   * an item that starts on 2099-09-01.
   */
  records: Record<string, Json>;
  /**
   * The only toast expected. Without it, everything must still be payable.
   */
  message?: string;
  /**
   * The payable total after the check. If one installment is paid, it goes from 80.00 for both to
   * 45.00 for the other. Without it, the total must stay the same.
   */
  newTotal?: string;
}>([
  { when: 'everything is due', items: [mia, leo], records: { mia: unpaidPlace, leo: unpaidPlace } },
  {
    when: 'an unpaid term has ended',
    items: [mia],
    records: { mia: { ...unpaidPlace, EndDate: '2020-07-31' } },
  },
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
  {
    when: 'a month has been cancelled on another phone',
    items: [month],
    records: {
      mia: { ...unpaidPlace, MonthlySession: { 'Mar-2025': { ...unpaidPlace, IsActive: false } } },
    },
    message: 'Junior Tennis, Mar-2025 (Mia Hartley) is no longer booked.',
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
  {
    when: 'the payment also books the place, at the member price',
    items: [termToPay('Mia', { IsEnable: true })],
    isPayNow: true,
    session: { SessionFee: '£84', SessionFeeForNonMember: '99' },
    records: {},
  },
  {
    when: 'the place to book has since been booked',
    items: [mia],
    isPayNow: true,
    records: { mia: unpaidPlace },
    message: 'Junior Tennis (Mia Hartley) is already booked.',
    newTotal: '0.00',
  },
  {
    when: 'the place to book was paid and then cancelled on another phone',
    items: [mia],
    isPayNow: true,
    records: { mia: { ...paid, IsActive: false } },
    message:
      'Junior Tennis (Mia Hartley) has already been paid. Please enrol again, and your earlier payment will count.',
    newTotal: '0.00',
  },
  {
    when: 'the place to book was paid for an earlier term',
    items: [termToPay('Mia', { StartDate: '2099-09-01' })],
    isPayNow: true,
    records: { mia: { ...paid, IsActive: false, EndDate: '2099-07-31' } },
  },
  {
    when: 'the session to book is for the next term, and the current one has not ended',
    items: [termToPay('Mia', { StartDate: '2099-09-01' })],
    isPayNow: true,
    records: { mia: { ...paid, EndDate: '2099-07-31' } },
  },
  {
    when: 'an earlier term of the session to book had another price and was never paid',
    items: [mia],
    isPayNow: true,
    records: { mia: { ...unpaidPlace, SessionFee: '50.00', EndDate: '2020-07-31' } },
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
    // Read before the check, because `areStillPayable` replaces the state when items drop out.
    const before = checkout.state().totals;

    expect(await checkout.areStillPayable()).toBe(message === undefined);
    // Compares the whole list, so a payable case also proves that no message about discounts
    // appeared.
    expect(toasts()).toEqual(message ? [message] : []);
    expect(checkout.state().totals.payable).toBe(newTotal ?? before.payable);
    // Only a total of 0.00 goes with an empty checkout. When one child's item is closed, the other
    // child's stays.
    expect(checkout.isEmpty()).toBe(newTotal === '0.00');
  },
);

/**
 * Serves both as part of the test name and as the text to look for in the toast.
 */
const changed = 'has changed price';

it.each<{
  when: string;
  /**
   * The term for Mia if left out.
   */
  item?: CheckoutState['items'][number];
  isPayNow?: boolean;
  session?: Record<string, Json>;
  /**
   * Left out for a new place, which isn't booked yet. The test then passes null.
   */
  place?: Json;
  reason: string;
}>([
  { when: 'a term', place: { ...unpaidPlace, SessionFee: '50.00' }, reason: changed },
  {
    when: 'a month',
    item: month,
    place: {
      ...unpaidPlace,
      MonthlySession: { 'Mar-2025': { ...unpaidPlace, AmountDue: '50.00' } },
    },
    reason: changed,
  },
  {
    when: 'an installment',
    item: firstInstallment,
    place: parts('Due', '80.00', '50.00'),
    reason: changed,
  },
  { when: 'all installments', item: installments, place: parts('Due', '90.00'), reason: changed },
  {
    when: 'a new place',
    isPayNow: true,
    session: { SessionFeeForNonMember: '50.00' },
    reason: changed,
  },
  {
    when: 'a place without a price',
    item: termToPay('Mia', { Fee: 'on request', SessionFee: 'on request' }),
    place: { ...unpaidPlace, SessionFee: 'on request' },
    reason: 'has no set price. Please contact the club',
  },
])(
  'takes no payment for $when that $reason, and reloads the start page',
  async ({ item = mia, isPayNow = false, session, place = null, reason }) => {
    family.offer(session);
    family.book('mia', place);
    const checkout = TestBed.inject(EnrolmentCheckout);
    // The totals come from the item's old price, as a page would still show them after the club
    // has changed it.
    checkout.show({ items: [item], mailRows: [], totals: checkoutTotals([item]), isPayNow });
    expect(await checkout.areStillPayable()).toBe(false);
    // The space and the full stop tie the match to the end of a sentence. The session's name in
    // front is left open.
    expect(toasts()[0]).toContain(` ${reason}.`);
    // Exactly one navigation. An item with a new price isn't kept at that price, because the
    // member has to start again from reloaded data.
    expect(family.opened).toEqual([['reset']]);
  },
);

it.each<{ when: string; discount: Record<string, Json>; payable: string }>([
  { when: 'a discount has ended', discount: { IsActive: false }, payable: '84.00' },
  {
    when: 'the club has changed a discount',
    discount: { PercentageValue: '5%' },
    payable: '79.80',
  },
])('shows the new total before taking a payment when $when', async ({ discount, payable }) => {
  family.book('mia');
  // Changes the club's discount but not `mia`, which still carries the old one. The check has to
  // notice the difference.
  family.database.records.merge('Activity/pc/riverside/tennis/Discount/one', discount);
  const checkout = TestBed.inject(EnrolmentCheckout);
  checkout.show({ items: [mia], mailRows: [], totals: checkoutTotals([mia]), isPayNow: false });
  expect(await checkout.areStillPayable()).toBe(false);
  expect(toasts()).toEqual(['A discount has changed or ended. Please check the new total.']);
  // The page stays open with the new total. There is no reset, because the item itself is still
  // payable.
  expect([checkout.state().totals.payable, family.opened]).toEqual([payable, []]);
  // The first call stored the refreshed items, so the second finds the same total and lets the
  // payment go ahead. Without that, the member could never pay.
  expect(await checkout.areStillPayable()).toBe(true);
});

it('takes no payment when the database does not respond, and keeps the items', async () => {
  allowLoggedError("The records couldn't be read");
  // A place that can't be read counts neither as payable nor as closed. Dropping the item would
  // tell the member that nothing is owed.
  family.database.failingReads = ['Member/pc/riverside/mia'];
  const checkout = TestBed.inject(EnrolmentCheckout);
  checkout.show({ items: [mia], mailRows: [], totals: checkoutTotals([mia]), isPayNow: false });
  // The check is awaited first, so the second element shows the items as it left them.
  expect([await checkout.areStillPayable(), checkout.state().items]).toEqual([false, [mia]]);
});
