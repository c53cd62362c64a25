import { isSettled } from '../../payment/dues/dues.ts';
import type { MemberSession } from '../enrolment-record.ts';
import { partsOf } from '../enrolment-rows.ts';
import { type Amount, totalText } from '../../money/money.ts';
import { amountsOf, discountsOf } from './item-amounts.ts';
import type { SessionPaymentRequest } from './session-payment-request.ts';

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
  const parts = partsOf(place).filter(isSettled);
  if (!place.TransactionNo && parts.length) {
    return {
      discounts: [],
      parts: parts.map(({ name, AmountPaid }) => ({ name, amount: AmountPaid })),
      amount: totalText(parts.map(({ AmountPaid }) => AmountPaid)),
    };
  }
  const item = Object.values(request?.SessionDetails ?? {}).find(
    (paid) => paid.SessionKey === $key && (!MemberKey || paid.MemberKey === MemberKey),
  );
  if (!item) return { discounts: [] };
  return {
    paidOn: item.PaymentDate,
    mode: request?.PaymentMode,
    cardCharges: request?.ExtraCharge,
    discounts: discountsOf(item).map(({ DiscountName, DiscountApplied }) => ({
      name: DiscountName,
      amount: DiscountApplied,
    })),
    amount: item.AmountPaid ?? totalText(amountsOf(item)),
  };
}
