import { isPaid, type MembershipAssigned } from './membership-record.ts';

export type PayableMembership = Pick<
  MembershipAssigned,
  'IsActive' | 'IsPaid' | 'PaymentOptions' | 'Subscriptions' | 'IsCancelled'
>;

export function needsPaymentReminder(membership: PayableMembership): boolean {
  if (membership.IsActive !== true || isPaid(membership)) return false;
  return (
    membership.PaymentOptions === 'Yearly' ||
    (membership.PaymentOptions === 'Monthly' && hasNoPaidMonth(membership))
  );
}

function hasNoPaidMonth({ Subscriptions, IsCancelled }: PayableMembership): boolean {
  if (!Subscriptions || IsCancelled !== undefined) return false;
  return !Object.values(Subscriptions.SubscriptionDetails ?? {}).some(isPaid);
}
