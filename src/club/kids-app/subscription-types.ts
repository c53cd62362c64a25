import { isSameAmount } from '../money/money.ts';
import type { KidsAppSetup, KidsSubscriptionOption } from '../../services/web/nest/nest-qvkids.ts';

/** A subscription that the club offers. Pages pass this on. */
export interface KidsSubscriptionType {
  readonly text: 'Monthly' | 'Yearly';
  readonly value: KidsSubscriptionOption;
  readonly amount: number | string | undefined;
  readonly TrialInDays: number | undefined;
}

/** The page preselects the first one. */
export function offeredSubscriptions(
  setup: KidsAppSetup | null | undefined,
): readonly KidsSubscriptionType[] {
  if (!setup) return [];
  const { SetupOptions, MonthlyFeeAmount, YearlyFeeAmount, TrialInDays } = setup;
  const monthly = { text: 'Monthly', value: 1, amount: MonthlyFeeAmount, TrialInDays } as const;
  const yearly = { text: 'Yearly', value: 2, amount: YearlyFeeAmount, TrialInDays } as const;
  if (Number(SetupOptions) === 3) return [monthly, yearly];
  return Number(SetupOptions) === 1 ? [monthly] : [yearly];
}

/** Whether a subscription still costs the same, and still starts with as many free days. */
export function isSameOffer(one: KidsSubscriptionType, other: KidsSubscriptionType): boolean {
  return (
    isSameAmount(one.amount, other.amount) &&
    freeDays(one.TrialInDays) === freeDays(other.TrialInDays)
  );
}

export function freeDays(trialInDays: number | undefined): number {
  return Math.max(0, Number(trialInDays) || 0);
}
