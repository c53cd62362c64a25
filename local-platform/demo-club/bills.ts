/*
 * Turns a short list of sales into bill records and, for those that are paid, the records of the
 * payment. Payments go through the app's own functions for bills and requests, so the stored
 * fields are the ones that those functions produce. Each sale is handled on its own, with dates
 * counted back from the given day, and the results are combined at the end.
 */
import { billCharge, billPaidMerge } from '../../src/club/billing/bill-payment-record.ts';
import {
  type Billing,
  billsPath,
  type OpenBill,
  toOpenBill,
} from '../../src/club/billing/bill-record.ts';
import { orderNumber } from '../../src/club/payment/request/order-number.ts';
import { requestMerge } from '../../src/club/payment/request/payment-request.ts';
import { singlePaymentRequest } from '../../src/club/payment/request/single-payment-request.ts';
import type { Merge } from '../../src/services/cloud/merge.ts';
import type { Json } from '../database/record-tree.ts';
import { gym } from './activities.ts';
import { daysFrom, isoDate } from './days.ts';
import { demoKeys } from './keys.ts';
import { paymentKey } from './payments.ts';
import { combineRecords, type DemoRecords, numberedKey } from './records.ts';

const { parentClub, riverside, sam, mia } = demoKeys;
/**
 * The child's bill is also stored under the path of this member, the parent.
 */
const member = {
  kind: 'member',
  parentClubKey: parentClub,
  clubKey: riverside,
  memberKey: sam,
} as const;

/**
 * Nothing calculates or checks the total, so `amount` must be kept equal to price times quantity
 * by hand, as in 4.75 × 2 = 9.50. The number must be unique because the bill's key is made from
 * it.
 */
interface DemoBill {
  readonly number: number;
  readonly name: string;
  readonly item: string;
  readonly price: string;
  readonly quantity?: number;
  readonly amount: string;
  readonly daysAgo: number;
  readonly child?: string;
  readonly paidBy?: 'Stripe' | 'BACS';
}

const [samHartley, miaHartley] = ['Sam Hartley', 'Mia Hartley'];

const sold: readonly DemoBill[] = [
  {
    number: 1,
    name: miaHartley,
    child: mia,
    daysAgo: 2,
    item: 'Junior gym induction',
    price: '18.00',
    amount: '18.00',
  },
  {
    number: 2,
    name: samHartley,
    daysAgo: 6,
    paidBy: 'BACS',
    item: 'Gym towel',
    price: '4.75',
    quantity: 2,
    amount: '9.50',
  },
  {
    number: 3,
    name: samHartley,
    daysAgo: 40,
    paidBy: 'Stripe',
    item: 'Locker for a month',
    price: '24.00',
    amount: '24.00',
  },
  {
    number: 4,
    name: samHartley,
    daysAgo: 1,
    item: 'Gym day pass',
    price: '6.50',
    quantity: 3,
    amount: '19.50',
  },
];

/** Bills for the main demo parent, and the payments that the app has recorded for them. */
export function bills(today: Date): DemoRecords {
  return combineRecords(sold.map((sale) => billRecords(sale, today)));
}

function billRecords(sale: DemoBill, today: Date): DemoRecords {
  const { number, name, item, price, quantity = 1, amount, daysAgo, child, paidBy } = sale;
  // For a child, MemberKey is the child and ParentKey the parent. The parent's own bills have
  // neither field, because spreading undefined adds nothing.
  const record = {
    MemberName: name,
    SelectedBillType: item,
    BillAmount: price,
    Quantity: quantity,
    TotalAmount: amount,
    BillDate: isoDate(daysFrom(today, -daysAgo)),
    IsPaid: 'Due',
    IsActive: true,
    IsChild: child !== undefined,
    ActivityKey: gym.key,
    ...(child &&
      ({ MemberKey: child, ParentKey: sam } satisfies Partial<Billing> & { MemberKey: string })),
  } satisfies Billing & Record<string, Json>;
  const $key = numberedKey('Bill', number);
  const path = `${billsPath(member)}/${$key}`;
  if (!paidBy) return { [path]: record };

  // The day after the bill: for a bill from 6 days ago, 1 - 6 = -5, so it was paid 5 days ago. A
  // paid bill needs a daysAgo of at least 1, or its payment would be in the future.
  const on = daysFrom(today, 1 - daysAgo);
  // The stored record has no $key, so it is added for this conversion. The offset of 50 keeps the
  // payment numbers of bills apart from those of the camps, which are 31 to 33.
  const merges = payment(
    toOpenBill({ ...record, $key }, member),
    paidBy,
    on,
    paymentKey(50 + number),
  );
  // Spreading replaces whole entries and doesn't merge their fields, so the payment's records need
  // paths other than the bill's own. Otherwise the status set here would be lost.
  return {
    // The club's office has since updated the bill.
    [path]: { ...record, IsPaid: paidBy === 'Stripe' ? 'Paid' : 'Pending Verification' },
    ...Object.fromEntries(merges.map(({ path, fields }) => [path, fields])),
  };
}

/** What the app saves after a card payment or a bank transfer. */
function payment(bill: OpenBill, by: 'Stripe' | 'BACS', on: Date, key: string): Merge[] {
  // A card payment changes just the bill. A bank transfer gives two merges made from the same
  // request: the request itself, and the bill with the request's record.
  if (by === 'Stripe') {
    const charge = billCharge(bill, orderNumber('QRN', on));
    return [billPaidMerge(bill, { ...charge, TransactionDate: isoDate(on) })];
  }
  const request = singlePaymentRequest('BACS', bill.TotalAmount, {
    kind: `Billing/${bill.Key}`,
    key,
    OrderNo: orderNumber(parentClub, on),
  });
  return [requestMerge(request), billPaidMerge(bill, request.record)];
}
