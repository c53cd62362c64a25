import { splitInProportion, totalText } from '../../money/money.ts';
import type { DiscountLine } from '../../payment/dues/discounts.ts';
import type { Dues } from '../../payment/dues/dues.ts';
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
  PaymentOption: number | string;
  SessionDetails?: Record<string, SessionPaymentItem>;
}

/** One paid place, month or installment session. */
export interface SessionPaymentItem extends PlaceItem {
  MonthlySessionKey?: string;
  HasAppliedFullSessionAmount?: boolean;
  Installment?: Record<string, InstallmentPaymentEntry>;
  Discount?: Record<string, PaymentItemDiscount>;
}

export interface InstallmentPaymentEntry extends Dues {
  InstallmentName?: string;
  Discount?: Record<string, PaymentItemDiscount>;
}

type KeysOfPlace =
  'ParentClubKey' | 'ClubKey' | 'CoachKey' | 'SessionKey' | 'MemberKey' | 'MemberClubKey';

/** The place that a due or an item of a request pays, or a part of it. */
export function enrolmentKeysOf(item: Pick<SessionPaymentItem, KeysOfPlace>): EnrolmentKeys {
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

interface ItemWriting {
  /** Today, without leading zeros: "2025-3-7". */
  readonly paymentDate: string;
  /** The club checks this payment itself. */
  readonly isOffline: boolean;
  readonly newKey: () => string;
}

/** A request with an item for each chosen due, as it stands before any money moves. */
export function sessionPaymentRequest(
  fields: PaymentRequestFields,
  items: readonly CheckoutItem[],
  writing: Omit<ItemWriting, 'isOffline'>,
): SessionPaymentRequest {
  const isOffline = fields.PaymentMode !== 'Online';
  return {
    ...fields,
    IsPaid: false,
    TransactionNo: '',
    PaymentOption: items[0]?.PaymentOption ?? 100,
    SessionDetails: sessionPaymentItems(items, { ...writing, isOffline }),
  };
}

/** The items of a payment request: one for each due that is to be paid. */
export function sessionPaymentItems(
  items: readonly CheckoutItem[],
  writing: ItemWriting,
): Record<string, SessionPaymentItem> | undefined {
  const paymentItems = items
    .filter((item) => item.IsSelected === true && item.PaymentOption !== 102)
    .map((item) => paymentItem(item, writing));
  return underNewKeys(paymentItems, writing.newKey);
}

function paymentItem(item: CheckoutItem, writing: ItemWriting): SessionPaymentItem {
  const placeFields = placeItem(item, writing.paymentDate);
  const discounts = item.Discount ?? [];
  if (item.PaymentOption === 104) {
    const isFull = item.ApplyFullSessionAmount === true;
    return {
      ...placeFields,
      SessionFee: isFull ? item.SessionFee : item.Fee,
      HasAppliedFullSessionAmount: isFull,
      Installment: installmentEntries(item, isFull, writing),
      Discount: isFull ? storedDiscounts(discounts, writing) : undefined,
    };
  }
  return {
    ...placeFields,
    AmountPaid: item.SessionFee,
    DiscountAmount: writing.isOffline ? deductedTotal(discounts) : undefined,
    MonthlySessionKey: item.PaymentOption === 101 ? item.MonthlySessionKey : undefined,
    Discount: storedDiscounts(discounts, writing),
  };
}

/** All installments at once cost the price of the whole, which they share. */
function installmentEntries(
  item: CheckoutItem,
  isFull: boolean,
  writing: ItemWriting,
): Record<string, InstallmentPaymentEntry> | undefined {
  const installments = chosenInstallments(item);
  if (!installments.length) return undefined;
  const fees = installments.map(({ TotalFeesAmount }) => TotalFeesAmount);
  const paid = isFull
    ? splitInProportion(fees, item.SessionFee)
    : installments.map(({ AmountDue }) => AmountDue);
  const entries = installments.map((installment, index): [string, InstallmentPaymentEntry] => [
    installment.Key,
    {
      AmountDue: '0.00',
      AmountPaid: paid[index],
      // The platform takes an entry over as it stands once the money has come.
      AmountPayStatus: writing.isOffline ? 'Pending Verification' : 'Paid',
      InstallmentName: installment.InstallmentName,
      TransactionDate: writing.paymentDate,
      TransactionNo: '',
      Discount: isFull ? undefined : storedDiscounts(installment.Discount ?? [], writing),
    },
  ]);
  return Object.fromEntries(entries);
}

function storedDiscounts(lines: readonly DiscountLine[], { newKey }: ItemWriting) {
  return underNewKeys(lines.map(itemDiscount), newKey);
}

function deductedTotal(lines: readonly DiscountLine[]): string {
  const counting = lines.filter((line) => line.ValueOfDeduction !== '0');
  return counting.length ? totalText(counting.map((line) => line.DiscountAmount)) : '0';
}
