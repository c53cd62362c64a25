import { type Amount, differenceText, totalText } from '../../money/money.ts';
import { isPaidOrPending } from '../../payment/dues/dues.ts';
import { paymentKind } from '../../session/session-record.ts';
import type { MemberSession } from '../enrolment-record.ts';
import { paymentParts } from '../enrolment-rows.ts';
import type { SessionPaymentRequest } from '../payment/session-payment-request.ts';
import { amountsOf, discountsOf } from './item-amounts.ts';

/** A paid place, as far as its payment is told. */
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
  /** Whose place it is. */
  readonly MemberKey?: string;
};

/** How a place was paid. What isn't known has no value. */
export interface PlacePayment {
  readonly paidOn?: string;
  readonly mode?: string;
  readonly cardCharges?: Amount;
  readonly discounts: readonly { readonly name: string; readonly amount: Amount }[];
  /** What was paid one by one. */
  readonly parts?: readonly { readonly name: string; readonly amount: Amount }[];
  readonly amount?: Amount;
}

/** One payment may be for the same session twice, for brother and sister. */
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
  const together = items.filter(
    (paid) => paid.SessionKey === $key && paid.MemberKey === item.MemberKey,
  );
  // Each date of a weekly session names the discounts of the whole payment.
  const discounted = paymentKind(request) === 'weekly' ? [item] : together;
  return {
    paidOn: item.PaymentDate,
    mode: request.PaymentMode,
    cardCharges: request.ExtraCharge,
    discounts: discounted.flatMap(discountsOf).map(({ DiscountName, DiscountApplied }) => ({
      name: DiscountName,
      amount: DiscountApplied,
    })),
    amount:
      together.length > 1
        ? totalBeforeSurcharge(request)
        : (item.AmountPaid ?? totalText(amountsOf(item))),
  };
}

/**
 * What several months or dates of one place came to. They are always a payment of their own, which can
 * have had something off as a whole.
 */
export function totalBeforeSurcharge({
  TotalAmount,
  ExtraCharge,
}: Pick<SessionPaymentRequest, 'TotalAmount' | 'ExtraCharge'>): string {
  return differenceText(TotalAmount, ExtraCharge);
}
