import type { Dues } from '../../payment/dues/dues.ts';
import type { EnrolmentKeys } from '../enrolment-record.ts';
import { sharesLike, totalText } from '../../money/money.ts';
import type { DiscountLine } from '../../payment/dues/discounts.ts';
import { placeItem, type PlaceItem } from '../../payment/request/place-item.ts';
import {
  itemDiscount,
  type PaymentHeader,
  type PaymentItemDiscount,
  type PaymentRequest,
  underNewKeys,
} from '../../payment/request/payment-request.ts';
import { chosenInstallments, type SelectedDue } from '../dues/selected-dues.ts';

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
export function enrolmentOf(item: Pick<SessionPaymentItem, KeysOfPlace>): EnrolmentKeys {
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
  header: PaymentHeader,
  dues: readonly SelectedDue[],
  writing: Omit<ItemWriting, 'isOffline'>,
): SessionPaymentRequest {
  const isOffline = header.PaymentMode !== 'Online';
  return {
    ...header,
    IsPaid: false,
    TransactionNo: '',
    PaymentOption: dues[0]?.PaymentOption ?? 100,
    SessionDetails: sessionPaymentItems(dues, { ...writing, isOffline }),
  };
}

/** The items of a payment request: one for each due that is to be paid. */
export function sessionPaymentItems(
  dues: readonly SelectedDue[],
  writing: ItemWriting,
): Record<string, SessionPaymentItem> | undefined {
  const items = dues
    .filter((due) => due.IsSelected === true && due.PaymentOption !== 102)
    .map((due) => paymentItem(due, writing));
  return underNewKeys(items, writing.newKey);
}

function paymentItem(due: SelectedDue, writing: ItemWriting): SessionPaymentItem {
  const item = placeItem(due, writing.paymentDate);
  const discounts = due.Discount ?? [];
  if (due.PaymentOption === 104) {
    const isFull = due.ApplyFullSessionAmount === true;
    return {
      ...item,
      SessionFee: isFull ? due.SessionFee : due.Fee,
      HasAppliedFullSessionAmount: isFull,
      Installment: installmentEntries(due, isFull, writing),
      Discount: isFull ? storedDiscounts(discounts, writing) : undefined,
    };
  }
  return {
    ...item,
    AmountPaid: due.SessionFee,
    DiscountAmount: writing.isOffline ? deductedTotal(discounts) : undefined,
    MonthlySessionKey: due.PaymentOption === 101 ? due.MonthlySessionKey : undefined,
    Discount: storedDiscounts(discounts, writing),
  };
}

/** All installments at once cost the price of the whole, which they share. */
function installmentEntries(
  due: SelectedDue,
  isFull: boolean,
  writing: ItemWriting,
): Record<string, InstallmentPaymentEntry> | undefined {
  const installments = chosenInstallments(due);
  if (!installments.length) return undefined;
  const fees = installments.map(({ TotalFeesAmount }) => TotalFeesAmount);
  const paid = isFull
    ? sharesLike(fees, due.SessionFee)
    : installments.map(({ AmountDue }) => AmountDue);
  const entries = installments.map((installment, place): [string, InstallmentPaymentEntry] => [
    installment.Key,
    {
      AmountDue: '0.00',
      AmountPaid: paid[place],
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
