import type { NotPayable } from '../payment/check/payable.ts';

/**
 * Why a monthly place can't be paid for: a card subscription pays each month. Undefined without a
 * subscription.
 */
export function paidBySubscriptionReason(
  place: { readonly IsSubScribed?: number | string } | undefined,
): NotPayable | undefined {
  return Number(place?.IsSubScribed) === 1
    ? { kind: 'paid', text: 'is already being paid by card' }
    : undefined;
}
