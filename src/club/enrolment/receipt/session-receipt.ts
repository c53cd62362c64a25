/*
 * Builds the receipt of a session payment and updates it when its data changes. `live` combines
 * the payment request with the names of the family and hands both to `sessionReceipt`, a pure
 * function that treats weekly dates and other places differently and works out the discount on
 * several months. Without a payment number, a signed-in person or a request, the receipt comes
 * from the paid part itself. The fee of a place has its discounts added back, so that price and
 * discount can stand side by side.
 */
import { inject, Injectable } from '@angular/core';
import { combineLatest, map, type Observable, of, startWith } from 'rxjs';
import { dateText } from '../../../services/calendar/date-text.ts';
import { retryOnRevisit } from '../../../services/cloud/retry-on-revisit.ts';
import { withDetail } from '../../../services/texts/joined-texts.ts';
import { Family, type FamilyMember } from '../../member/family.ts';
import { fullName } from '../../member/full-name.ts';
import { SignedInMember } from '../../member/signed-in-member.ts';
import { type Amount, difference, moneyText, splitInProportion, sumOf } from '../../money/money.ts';
import type { PaymentItemDiscount } from '../../payment/request/payment-request.ts';
import { paymentKind } from '../../session/session-record.ts';
import type {
  SessionPaymentItem,
  SessionPaymentRequest,
} from '../payment/session-payment-request.ts';
import { SessionPayments } from '../payment/session-payments.ts';
import { amountsOf, discountsOf, discountsOfInstallment } from './item-amounts.ts';
import type { PaidPart } from './paid-part.ts';

interface SessionReceipt {
  readonly items: readonly ReceiptItem[];
  /** Discounts for paying several dates or months at once. */
  readonly discounts: readonly ReceiptDiscount[];
  readonly extraCharge: Amount;
  /** Undefined until the payment has loaded. */
  readonly total?: Amount;
  readonly mode?: string;
  readonly orderNumber?: string;
}

interface ReceiptItem {
  readonly name: string;
  /** "5-Mar-2021" */
  readonly paidOn?: string;
  /**
   * Empty while the family loads, for a key outside the family and for a payment recorded by hand.
   */
  readonly memberName: string;
  /** The price before discounts. */
  readonly fee: string;
  /** The paid installments. Empty if the session isn't paid in installments. */
  readonly installments: readonly { readonly name: string; readonly fee: string }[];
  /**
   * Discounts on this item alone. Empty for a weekly date, whose discounts stand in the receipt's
   * own list.
   */
  readonly discounts: readonly ReceiptDiscount[];
}

export interface ReceiptDiscount {
  readonly name: string;
  /** "10 %", or the number of dates or months that were paid at once: "3 Months". */
  readonly value: string;
  /** The amount that was taken off. */
  readonly amount: string;
}

/** The platform records the payments for weekly sessions, with some fields of its own. */
interface WeeklyItem extends SessionPaymentItem {
  WeeklySessionName?: string;
  Discount?: Record<string, PaymentItemDiscount & { DiscountOn?: number | string }>;
}

const emptyReceipt: SessionReceipt = { items: [], discounts: [], extraCharge: '0.00' };

/** `nameOf` returns the name of a family member. */
export function sessionReceipt(
  request: SessionPaymentRequest,
  nameOf: (memberKey: string) => string,
): SessionReceipt {
  const items = Object.values(request.SessionDetails ?? {});
  const isWeekly = paymentKind(request) === 'weekly';
  return {
    items: items.map((item) => ({
      ...(isWeekly ? paidDate(item) : paidPlace(item)),
      paidOn: dateText(item.PaymentDate, 'D-MMM-YYYY'),
      memberName: nameOf(item.MemberKey),
    })),
    discounts: isWeekly ? discountsOnDates(items) : discountOnMonths(request, items),
    extraCharge: request.ExtraCharge ?? '0.00',
    total: request.TotalAmount,
    mode: request.PaymentMode,
    orderNumber: request.OrderNo,
  };
}

function paidDate({ SessionName, SessionFee, WeeklySessionName }: WeeklyItem) {
  const name = withDetail(SessionName, WeeklySessionName);
  // The fee is the recorded one, without adding discounts back: those apply to the payment as a
  // whole and would be counted again for each date.
  return { name, fee: moneyText(SessionFee) ?? '0.00', installments: [], discounts: [] };
}

/** A place, or a month or installments of it. */
function paidPlace(item: SessionPaymentItem) {
  const { SessionName, MonthlySessionKey: month, Installment = {} } = item;
  const discounts = discountsOf(item);
  const applied = discounts.map(({ DiscountApplied }) => DiscountApplied);
  // Adds the discounts back to what was paid: 45.00 with discounts of 5.00 and 2.50 gives a price
  // of 52.50.
  const fee = sumOf([...amountsOf(item), ...applied]);
  const installments = Object.values(Installment);
  // What an installment cost before its own discount, such as 57.00 + 3.00 = 60.00. These are the
  // weights for the split: with 81.00 and 81.00 and a price of 180.00, each installment shows
  // 90.00.
  const paid = installments.map((installment) => {
    const [discount] = discountsOfInstallment(installment);
    return sumOf([installment.AmountPaid, discount?.DiscountApplied]);
  });
  // Discounts on the whole session are split between its installments.
  const fees = splitInProportion(paid, fee);
  return {
    name: withDetail(SessionName, month),
    fee: moneyText(fee),
    installments: installments.map(({ InstallmentName = '' }, index) => ({
      name: InstallmentName,
      fee: moneyText(fees[index]!),
    })),
    discounts: discounts.map(({ DiscountName, Discount, DiscountApplied }) => ({
      name: DiscountName,
      value: Discount,
      amount: DiscountApplied,
    })),
  };
}

/** Every date repeats the discounts of the whole payment. */
function discountsOnDates([first]: readonly WeeklyItem[]): readonly ReceiptDiscount[] {
  // The first date therefore stands for the rest. A payment without items has no discounts, and
  // without `DiscountOn` the value stays empty.
  return Object.values(first?.Discount ?? {}).map((discount) => ({
    name: discount.DiscountName,
    value: discount.DiscountOn ? `${discount.DiscountOn} Sessions` : '',
    amount: discount.DiscountApplied,
  }));
}

/**
 * The record doesn't contain this discount. It is the difference between the prices and the total.
 */
function discountOnMonths(
  { SubTotalAmount, ExtraCharge, TotalAmount }: SessionPaymentRequest,
  items: readonly SessionPaymentItem[],
): readonly ReceiptDiscount[] {
  // Items without a month key don't count, and a single month can't have this discount.
  const months = items.filter(({ MonthlySessionKey }) => MonthlySessionKey).length;
  // The total includes the extra charge, so the charge is added to the prices first: 72.00 + 0.50
  // - 65.90 = 6.60. Left out, it would hide 0.50 of the discount.
  const discount = difference(sumOf([SubTotalAmount, ExtraCharge]), TotalAmount);
  return months > 1 && discount.gt(0)
    ? [{ name: 'Paid together', value: `${months} Months`, amount: moneyText(discount) }]
    : [];
}

/** For a payment that the club has recorded by hand. */
function receiptWithoutRequest(part: PaidPart): SessionReceipt {
  const { AmountPaid, InstallmentName, PaidBy, SessionName = '', TransactionDate } = part;
  // Without an amount there is nothing to list, so just the way of paying is shown and the total
  // stays undefined.
  if (AmountPaid === undefined) return { ...emptyReceipt, mode: PaidBy };
  const item = {
    name: InstallmentName ?? SessionName,
    paidOn: dateText(TransactionDate, 'D-MMM-YYYY'),
    memberName: '',
    fee: moneyText(AmountPaid) ?? '0.00',
    installments: [],
    discounts: [],
  };
  // The total keeps the recorded text, while the fee is formatted: '60' gives a total of '60' and
  // a fee of '60.00'.
  return { ...emptyReceipt, items: [item], total: AmountPaid, mode: PaidBy };
}

@Injectable({ providedIn: 'root' })
export class SessionReceipts {
  private readonly family = inject(Family);
  private readonly payments = inject(SessionPayments);
  private readonly person = inject(SignedInMember).person;

  live(part: PaidPart): Observable<SessionReceipt> {
    const person = this.person();
    if (!part.TransactionNo || !person) return of(receiptWithoutRequest(part));
    const request = this.payments.live(part.TransactionNo);
    // `combineLatest` emits nothing until both sources have emitted. Starting with an empty family
    // lets the receipt appear before the names have loaded, and they are filled in afterwards.
    const family = this.family.members(person).pipe(retryOnRevisit(), startWith([]));
    return combineLatest([request, family]).pipe(
      map(([record, people]) =>
        record
          ? sessionReceipt(record, (key) =>
              key === person.memberKey ? person.name : nameAmong(people, key),
            )
          : receiptWithoutRequest(part),
      ),
    );
  }
}

/**
 * Looks up people other than the signed-in member, whose name `live` takes from the person
 * directly.
 */
function nameAmong(people: readonly FamilyMember[], memberKey: string): string {
  return fullName(people.find(({ key }) => key === memberKey)?.record);
}
