import type { KidsAppSetup, KidsSubscriptionOption } from '../../services/web/nest/nest-qvkids.ts';

/** A kind of subscription that a club offers, as the pages hand it on. */
export interface KidsSubscriptionType {
  readonly text: 'Monthly' | 'Yearly';
  readonly value: KidsSubscriptionOption;
  readonly amount: number | string | undefined;
  readonly TrialInDays: number | undefined;
}

/** The first one is what most parents take. */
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
