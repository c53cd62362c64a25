import { moneyText, type Amount } from '../money/money.ts';
import type { MonthlyPrices, Session } from './session-record.ts';

/** Whom a price is for: club members have their own. */
export interface Payer {
  readonly IsEnable?: boolean;
}

/** What a place costs that isn't paid by the month, as the session's record holds it. */
export function sessionFee(
  session: Pick<Session, 'SessionFee' | 'SessionFeeForNonMember'>,
  { IsEnable }: Payer,
): Amount {
  return IsEnable === true ? session.SessionFee : session.SessionFeeForNonMember;
}

/** What a day of a weekly session costs, with all its dates. */
export function dayFee(
  session: Pick<Session, 'FeesPerDayForMember' | 'FeesPerDayForNonMember'>,
  { IsEnable }: Payer,
): Amount {
  return IsEnable === true ? session.FeesPerDayForMember : session.FeesPerDayForNonMember;
}

const amountCounts = ['One', 'Two', 'Three', 'Four', 'Five', 'Six', 'Seven'] as const;
const planCounts = ['One', 'Two', 'Three', 'Fourth', 'Fifth', 'Sixth', 'Seventh'] as const;

interface MonthlyPrice {
  /** "40.00"; none where the session has no price for so many days. */
  readonly fee: string | undefined;
  /** What the card processor knows the price by. */
  readonly planId: string | undefined;
}

/** What a month costs with so many days a week. */
export function monthlyPrice(session: MonthlyPrices, days: number, payer: Payer): MonthlyPrice {
  const [amountCount, planCount] = [amountCounts[days - 1], planCounts[days - 1]];
  if (!amountCount || !planCount) return { fee: undefined, planId: undefined };
  const who = payer.IsEnable === true ? 'Member' : 'NonMember';
  return {
    fee: moneyText(session[`AmountFor${amountCount}DayPerWeekFor${who}`]),
    planId: session[`Stripe_${planCount}Day${who}PlanId`],
  };
}

/** What a month costs with the fewest days a week that have a price. */
export function lowestMonthlyFee(session: MonthlyPrices, payer: Payer): string | undefined {
  return amountCounts.map((_, more) => monthlyPrice(session, more + 1, payer).fee).find(Boolean);
}
