/*
 * Turns the selected checkout items into an unpaid payment request. `sessionPaymentRequest`
 * derives from the payment mode whether the payment is offline, and hands this on with the date
 * and the key maker. `sessionPaymentItems` then filters the items and builds one record for each.
 * An installment session gets an entry for each chosen installment, other places get a single
 * amount. Items and discounts are stored under new keys, installments under their own.
 */
import { moneyText, splitInProportion, sumOf } from '../../money/money.ts';
import type { DiscountLine } from '../../payment/amounts/discounts.ts';
import type { PaymentFields } from '../../payment/amounts/payment-fields.ts';
import {
  itemDiscount,
  type PaymentItemDiscount,
  type PaymentRequest,
  type PaymentRequestFields,
  underNewKeys,
} from '../../payment/request/payment-request.ts';
import { placeItem, type PlaceItem } from '../../payment/request/place-item.ts';
import { type CheckoutItem, chosenInstallments } from '../checkout/checkout-items.ts';
import type { EnrolmentKeys } from '../enrolment-record.ts';

export interface SessionPaymentRequest extends PaymentRequest {
  /**
   * The option of the first checkout item, or 100 if there are no items.
   */
  PaymentOption: number | string;
  SessionDetails?: Record<string, SessionPaymentItem>;
}

/** One paid place, month or installment session. */
export interface SessionPaymentItem extends PlaceItem {
  MonthlySessionKey?: string;
  /**
   * `amountsOf` reads this for receipts: only an explicit false makes it count the installments,
   * otherwise it takes `SessionFee`.
   */
  HasAppliedFullSessionAmount?: boolean;
  Installment?: Record<string, InstallmentPaymentEntry>;
  /**
   * Undefined if installments are paid one by one, because each entry has its own discounts then.
   */
  Discount?: Record<string, PaymentItemDiscount>;
}

export interface InstallmentPaymentEntry extends PaymentFields {
  InstallmentName?: string;
  Discount?: Record<string, PaymentItemDiscount>;
}

type KeysOfPlace =
  'ParentClubKey' | 'ClubKey' | 'CoachKey' | 'SessionKey' | 'MemberKey' | 'MemberClubKey';

/**
 * The keys of the place that an item pays for. Accepts checkout items and the items of a request.
 */
export function enrolmentKeysOf(item: Pick<SessionPaymentItem, KeysOfPlace>): EnrolmentKeys {
  // `SessionType` is 'Group' whatever the payment option is. A missing `MemberClubKey` becomes an
  // empty text.
  return {
    ParentClubKey: item.ParentClubKey,
    ClubKey: item.ClubKey,
    CoachKey: item.CoachKey,
    SessionType: 'Group',
    sessionKey: item.SessionKey,
    memberKey: item.MemberKey,
    memberClubKey: item.MemberClubKey ?? '',
  };
}

interface ItemOptions {
  /** Today, without leading zeros: "2025-3-7". */
  readonly paymentDate: string;
  /** Whether the club has to verify the payment. */
  readonly isOffline: boolean;
  /**
   * Has to return a different key at each call, because the keys index the items and discounts of
   * the request.
   */
  readonly newKey: () => string;
}

/** An unpaid request with an entry for each selected item. */
export function sessionPaymentRequest(
  fields: PaymentRequestFields,
  items: readonly CheckoutItem[],
  options: Omit<ItemOptions, 'isOffline'>,
): SessionPaymentRequest {
  // Any mode except exactly 'Online' counts as offline, and so does a missing one.
  const isOffline = fields.PaymentMode !== 'Online';
  // `fields` comes first, so that it can't override the unpaid state below.
  return {
    ...fields,
    IsPaid: false,
    TransactionNo: '',
    PaymentOption: items[0]?.PaymentOption ?? 100,
    SessionDetails: sessionPaymentItems(items, { ...options, isOffline }),
  };
}

/**
 * One for each selected item. Weekly dates are left out, because the platform records their
 * payments.
 */
export function sessionPaymentItems(
  items: readonly CheckoutItem[],
  options: ItemOptions,
): Record<string, SessionPaymentItem> | undefined {
  const paymentItems = items
    .filter((item) => item.IsSelected === true && item.PaymentOption !== 102)
    .map((item) => paymentItem(item, options));
  return underNewKeys(paymentItems, options.newKey);
}

function paymentItem(item: CheckoutItem, options: ItemOptions): SessionPaymentItem {
  const placeFields = placeItem(item, options.paymentDate);
  const discounts = item.Discount ?? [];
  if (item.PaymentOption === 104) {
    const isFull = item.ApplyFullSessionAmount === true;
    return {
      ...placeFields,
      SessionFee: isFull ? item.SessionFee : item.Fee,
      HasAppliedFullSessionAmount: isFull,
      Installment: installmentEntries(item, isFull, options),
      Discount: isFull ? storedDiscounts(discounts, options) : undefined,
    };
  }
  // The total deduction is only written for offline payments. The separate discounts are stored in
  // both cases.
  return {
    ...placeFields,
    AmountPaid: item.SessionFee,
    DiscountAmount: options.isOffline ? deductedTotal(discounts) : undefined,
    MonthlySessionKey: item.PaymentOption === 101 ? item.MonthlySessionKey : undefined,
    Discount: storedDiscounts(discounts, options),
  };
}

/** If all installments are paid at once, the full price is split between them. */
function installmentEntries(
  item: CheckoutItem,
  isFull: boolean,
  options: ItemOptions,
): Record<string, InstallmentPaymentEntry> | undefined {
  const installments = chosenInstallments(item);
  // Without chosen installments, the item has no `Installment` record rather than an empty one.
  if (!installments.length) return undefined;
  const fees = installments.map(({ TotalFeesAmount }) => TotalFeesAmount);
  // The shares are weighted by the full fees: 170.00 over three fees of 60.00 gives 56.67, 56.67
  // and 56.66. `paid` must keep the order of `installments`, because the entries below read it by
  // index.
  const paid = isFull
    ? splitInProportion(fees, item.SessionFee).map((share) => moneyText(share))
    : installments.map(({ AmountDue }) => AmountDue);
  const entries = installments.map((installment, index): [string, InstallmentPaymentEntry] => [
    installment.Key,
    {
      AmountDue: '0.00',
      AmountPaid: paid[index],
      // After an online payment, the platform copies this entry to the place without changes.
      AmountPayStatus: options.isOffline ? 'Pending Verification' : 'Paid',
      InstallmentName: installment.InstallmentName,
      TransactionDate: options.paymentDate,
      TransactionNo: '',
      Discount: isFull ? undefined : storedDiscounts(installment.Discount ?? [], options),
    },
  ]);
  // The installments' own keys identify them here. If two had the same key, only the last entry
  // would remain.
  return Object.fromEntries(entries);
}

function storedDiscounts(lines: readonly DiscountLine[], { newKey }: ItemOptions) {
  return underNewKeys(lines.map(itemDiscount), newKey);
}

/**
 * Leaves out lines whose value is exactly '0'. Amounts of 3.00 and 2.50 give '5.50', but no
 * counting lines give '0' without decimals.
 */
function deductedTotal(lines: readonly DiscountLine[]): string {
  const counting = lines.filter((line) => line.ValueOfDeduction !== '0');
  return counting.length ? moneyText(sumOf(counting.map((line) => line.DiscountAmount))) : '0';
}
