/**
 * Why a monthly place can't be paid for: a card subscription pays each month. The text follows the
 * place's name. Undefined without a subscription.
 */
export function paidBySubscriptionReason(
  place: { readonly IsSubScribed?: number | string } | undefined,
): string | undefined {
  return Number(place?.IsSubScribed) === 1 ? 'is already being paid by card' : undefined;
}
