import type { CalendarDay } from '../../services/calendar/calendar-day.ts';
import { hasEnded, isPaid, type MembershipAssigned } from './membership-record.ts';

export type PayableMembership = Pick<
  MembershipAssigned,
  'IsActive' | 'IsPaid' | 'PaymentOptions' | 'Subscriptions' | 'IsCancelled'
> &
  Partial<Pick<MembershipAssigned, 'Validity'>>;

export function needsPaymentReminder(membership: PayableMembership, today: CalendarDay): boolean {
  if (membership.IsActive !== true || isPaid(membership) || hasEnded(membership, today))
    return false;
  return (
    membership.PaymentOptions === 'Yearly' ||
    (membership.PaymentOptions === 'Monthly' && hasNoPaidMonth(membership))
  );
}

function hasNoPaidMonth({ Subscriptions, IsCancelled }: PayableMembership): boolean {
  if (!Subscriptions || IsCancelled !== undefined) return false;
  return !Object.values(Subscriptions.SubscriptionDetails ?? {}).some(isPaid);
}
