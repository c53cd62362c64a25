import { isPaid, type MembershipAssigned } from './membership-record.ts';

export type PayableMembership = Pick<
  MembershipAssigned,
  'IsActive' | 'IsPaid' | 'PaymentOptions' | 'Subscriptions' | 'IsCancelled'
>;

/** Whether the member is to be reminded of paying for this membership. */
export function needsPaymentReminder(membership: PayableMembership): boolean {
  if (membership.IsActive !== true || isPaid(membership)) return false;
  return (
    membership.PaymentOptions === 'Yearly' ||
    (membership.PaymentOptions === 'Monthly' && awaitsFirstMonth(membership))
  );
}

function awaitsFirstMonth({ Subscriptions, IsCancelled }: PayableMembership): boolean {
  if (!Subscriptions || IsCancelled !== undefined) return false;
  return !Object.values(Subscriptions.SubscriptionDetails ?? {}).some(isPaid);
}
