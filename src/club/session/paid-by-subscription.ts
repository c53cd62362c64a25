/**
 * Why a monthly place takes no other payment, in words that follow its name: a card subscription pays
 * its months one by one. None while it has no subscription.
 */
export function paidBySubscriptionReason(
  place: { readonly IsSubScribed?: number | string } | undefined,
): string | undefined {
  return Number(place?.IsSubScribed) === 1 ? 'is already being paid by card' : undefined;
}
