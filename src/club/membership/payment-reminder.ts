/*
 * Picks the unpaid, unended memberships that deserve a reminder, by payment option: a year always
 * does, a month-by-month one until its first paid month, and a quarter just when it stands in for
 * a renewal.
 */
import type { CalendarDay } from '../../services/calendar/calendar-day.ts';
import { hasEnded, type HeldMembership, isPaid } from './membership-record.ts';
import type { MembershipSetups } from './membership-setup.ts';
import { expiringMemberships, isReplaced } from './renewal.ts';

/** The unpaid memberships to remind the family of. Expects active memberships. */
export function membershipsToPay(
  held: readonly HeldMembership[],
  setups: MembershipSetups,
  today: CalendarDay,
): HeldMembership[] {
  const unpaid = held.filter((membership) => !isPaid(membership) && !hasEnded(membership, today));
  const quarters = unpaid.filter(({ PaymentOptions }) => PaymentOptions === 'Quaterly');
  // Quarters are left out here, as they would count as replacements and keep the ending membership
  // out of `toRenew`. Paid replacements stay in, so they still rule out a reminder. `includes`
  // compares by reference, which works because both lists hold the objects of `held`.
  const others = held.filter((membership) => !quarters.includes(membership));
  const { toRenew } = expiringMemberships(others, setups, today);
  return unpaid.filter((membership) => {
    switch (membership.PaymentOptions) {
      case 'Yearly':
        return true;
      case 'Monthly':
        return hasNoPaidMonth(membership);
      case 'Quaterly':
        // Only if the quarter hides the renewal of a membership that ends soon.
        return toRenew.some(
          (renewal) =>
            renewal.MemberKey === membership.MemberKey && isReplaced(renewal, [membership]),
        );
    }
  });
}

function hasNoPaidMonth({ Subscriptions, IsCancelled }: HeldMembership): boolean {
  if (!Subscriptions || IsCancelled !== undefined) return false;
  // With no months listed, `some` gives false, so a reminder is due.
  return !Object.values(Subscriptions.SubscriptionDetails ?? {}).some(isPaid);
}
