import { inject, Injectable } from '@angular/core';
import { combineLatest, map, type Observable, of, startWith } from 'rxjs';
import { keepLast } from '../../../services/cloud/keep-last.ts';
import { dateText } from '../../../services/calendar/date-text.ts';
import { Family, type FamilyMember } from '../../member/family.ts';
import { fullName } from '../../member/full-name.ts';
import { SignedInMember } from '../../member/signed-in-member.ts';
import { type Amount, totalText } from '../../money/money.ts';
import { paymentKind } from '../../session/session-record.ts';
import type { PaymentItemDiscount } from '../../payment/payment-request.ts';
import type { SessionPaymentItem, SessionPaymentRequest } from './session-payment-request.ts';
import { SessionPayments } from './session-payments.ts';

/** A payment as its receipt shows it. */
export interface SessionReceipt {
  readonly items: readonly ReceiptItem[];
  /** Those of a weekly payment, which are granted on the number of its dates. */
  readonly discounts: readonly ReceiptDiscount[];
  readonly extraCharge: Amount;
  /** No value before the payment is known. */
  readonly total?: Amount;
  readonly mode?: string;
  readonly orderNumber?: string;
}

export interface ReceiptItem {
  readonly name: string;
  /** "5-Mar-2021" */
  readonly paidOn?: string;
  readonly memberName: string;
  /** Before the discounts. */
  readonly fee: string;
  readonly discounts: readonly ReceiptDiscount[];
}

export interface ReceiptDiscount {
  readonly name: string;
  /** As the club has set it, or on how many dates it is granted. */
  readonly value: string;
  /** What it took off. */
  readonly amount: string;
}

/** The platform's own services write the weekly payments, with fields of their own. */
interface StoredItem extends SessionPaymentItem {
  WeeklySessionName?: string;
  Discount?: Record<string, PaymentItemDiscount & { DiscountOn?: number | string }>;
}

export const emptyReceipt: SessionReceipt = { items: [], discounts: [], extraCharge: '0.00' };

/** `nameOf` gives the name of somebody of the family by their key. */
export function sessionReceipt(
  request: SessionPaymentRequest,
  nameOf: (memberKey: string) => string,
): SessionReceipt {
  const isWeekly = paymentKind(request) === 'weekly';
  const items: readonly StoredItem[] = Object.values(request.SessionDetails ?? {});
  const discounts = items.map(({ Discount }) =>
    Object.values(Discount ?? {}).map((discount) => ({
      name: discount.DiscountName,
      value: isWeekly ? `${discount.DiscountOn ?? ''} Sessions` : discount.Discount,
      amount: discount.DiscountApplied,
    })),
  );
  return {
    items: items.map((item, place) => {
      const ownDiscounts = isWeekly ? [] : discounts[place]!;
      return {
        name: isWeekly ? `${item.SessionName} (${item.WeeklySessionName ?? ''})` : item.SessionName,
        paidOn: dateText(item.PaymentDate, 'D-MMM-YYYY'),
        memberName: nameOf(item.MemberKey),
        fee: totalText([item.SessionFee, ...ownDiscounts.map(({ amount }) => amount)]),
        discounts: ownDiscounts,
      };
    }),
    discounts: (isWeekly && discounts[0]) || [],
    extraCharge: request.ExtraCharge ?? '0.00',
    total: request.TotalAmount,
    mode: request.PaymentMode,
    orderNumber: request.OrderNo,
  };
}

@Injectable({ providedIn: 'root' })
export class SessionReceipts {
  private readonly family = inject(Family);
  private readonly payments = inject(SessionPayments);
  private readonly person = inject(SignedInMember).person;

  /** The receipt of a payment as it changes. One that isn't found leaves it empty. */
  live(paymentKey: string | undefined): Observable<SessionReceipt> {
    const person = this.person();
    if (!paymentKey || !person) return of(emptyReceipt);
    const request = this.payments.live(paymentKey).pipe(keepLast());
    const family = this.family.members(person).pipe(keepLast(), startWith([]));
    return combineLatest([request, family]).pipe(
      map(([record, people]) =>
        record
          ? sessionReceipt(record, (key) =>
              key === person.memberKey ? person.name : nameAmong(people, key),
            )
          : emptyReceipt,
      ),
    );
  }
}

function nameAmong(people: readonly FamilyMember[], memberKey: string): string {
  return fullName(people.find(({ key }) => key === memberKey)?.record);
}
