import { type Amount, differenceText, totalText } from '../../money/money.ts';
import { isPaidOrPending } from '../../payment/amounts/payment-fields.ts';
import { paymentKind } from '../../session/session-record.ts';
import type { MemberSession } from '../enrolment-record.ts';
import { paymentParts } from '../enrolment-rows.ts';
import type { SessionPaymentRequest } from '../payment/session-payment-request.ts';
import { amountsOf, discountsOf } from './item-amounts.ts';

/** The fields of a paid place that its payment details need. */
export type PaidPlace = Partial<
  Pick<
    MemberSession,
    | 'SessionName'
    | 'SessionFee'
    | 'TransactionNo'
    | 'PaymentOption'
    | 'Installment'
    | 'MonthlySession'
  >
> & {
  /** The session's key. */
  readonly $key?: string;
  /** The key of the person who takes part. */
  readonly MemberKey?: string;
};

/** How a place was paid. Unknown values are undefined. */
export interface PlacePayment {
  readonly paidOn?: string;
  readonly mode?: string;
  readonly cardCharges?: Amount;
  readonly discounts: readonly { readonly name: string; readonly amount: Amount }[];
  /** Months or installments that were paid separately. */
  readonly parts?: readonly { readonly name: string; readonly amount: Amount }[];
  readonly amount?: Amount;
}

/** Matches the person as well as the session, because one payment can be for siblings. */
export function placePayment(
  place: PaidPlace,
  request: SessionPaymentRequest | null | undefined,
): PlacePayment {
  const { $key, MemberKey } = place;
  const parts = paymentParts(place).filter(isPaidOrPending);
  if (!place.TransactionNo && parts.length) {
    return {
      discounts: [],
      parts: parts.map(({ name, AmountPaid }) => ({ name, amount: AmountPaid })),
      amount: totalText(parts.map(({ AmountPaid }) => AmountPaid)),
    };
  }
  const items = Object.values(request?.SessionDetails ?? {});
  const item = items.find(
    (paid) => paid.SessionKey === $key && (!MemberKey || paid.MemberKey === MemberKey),
  );
  if (!request || !item) return { discounts: [] };
  const itemsOfPlace = items.filter(
    (paid) => paid.SessionKey === $key && paid.MemberKey === item.MemberKey,
  );
  // Each date of a weekly session repeats the discounts of the whole payment.
  const discounted = paymentKind(request) === 'weekly' ? [item] : itemsOfPlace;
  return {
    paidOn: item.PaymentDate,
    mode: request.PaymentMode,
    cardCharges: request.ExtraCharge,
    discounts: discounted.flatMap(discountsOf).map(({ DiscountName, DiscountApplied }) => ({
      name: DiscountName,
      amount: DiscountApplied,
    })),
    amount:
      itemsOfPlace.length > 1
        ? totalBeforeSurcharge(request)
        : (item.AmountPaid ?? totalText(amountsOf(item))),
  };
}

/**
 * The total of several months or dates of one place. They are always paid by a payment of their
 * own, and a discount on all of them only shows in its total.
 */
export function totalBeforeSurcharge({
  TotalAmount,
  ExtraCharge,
}: Pick<SessionPaymentRequest, 'TotalAmount' | 'ExtraCharge'>): string {
  return differenceText(TotalAmount, ExtraCharge);
}
