/*
 * Works out what is due for a place and checks the amount and reason that a member enters to
 * change it.
 */
import type { Check } from '../../services/forms/checks.ts';
import { type Amount, asMoney, shownAmount } from '../money/money.ts';
import type { BookedPlace } from './booked-place.ts';
import { feesOfPaidInstallments } from './installments.ts';

/** Reasons for changing the amount due, with the platform's codes. */
export const amendmentReasons = [
  { value: '101', label: 'Joining Late' },
  { value: '102', label: 'Previous Term Adjustment' },
  { value: '103', label: 'Additional Discount' },
  { value: '104', label: 'Agreed with Club/Coach' },
  { value: '105', label: 'Others' },
] as const;

/** The amount due now. Places in installments don't have one, so their total counts. */
export function payableAmount({ AmountDue, FullInstallmentAmount }: BookedPlace): Amount {
  // Returns the stored value, not the parsed one. Only an `AmountDue` that doesn't parse as money
  // gives way to the total; "0.00" is kept.
  return asMoney(AmountDue) ? AmountDue : FullInstallmentAmount;
}

export interface AmendmentForm {
  /** A code from `amendmentReasons`. */
  readonly reason: string;
  readonly amount: string;
}

/**
 * The order matters where only the first failure is shown: a missing reason comes before any fault
 * in the amount. A check passes when its function gives a truthy value.
 */
export function amendmentChecks(
  place: BookedPlace | undefined,
  { reason, amount }: AmendmentForm,
  currencySymbol: string,
): Check<keyof AmendmentForm>[] {
  const entered = asMoney(amount);
  // A fee of 0 still counts, because `??` skips only null and undefined. Without any fee, no
  // amount is refused as the same.
  const fee = asMoney(place?.SessionFee ?? place?.FullInstallmentAmount);
  const paid = feesOfPaidInstallments(place?.Installment ?? []);
  return [
    ['reason', 'Please select a reason.', () => reason],
    ['amount', 'Please enter an amount.', () => entered?.gte(0)],
    ['amount', 'You are trying to update same amount.', () => entered && !fee?.eq(entered)],
    [
      'amount',
      `Installments worth ${shownAmount(paid, currencySymbol)} have already been paid. The amount can't be lower.`,
      () => entered?.gte(paid),
    ],
  ];
}
