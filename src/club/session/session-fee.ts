import { type Amount, moneyText } from '../money/money.ts';
import type { MonthlyPrices, Session } from './session-record.ts';

/** `IsEnable` is true for club members, who have their own prices. */
export interface Payer {
  readonly IsEnable?: boolean;
}

/** The fee for the whole session, as the club typed it. */
export function sessionFee(
  session: Pick<Session, 'SessionFee' | 'SessionFeeForNonMember'>,
  { IsEnable }: Payer,
): Amount {
  return IsEnable === true ? session.SessionFee : session.SessionFeeForNonMember;
}

/** The fee for all dates on one day of a weekly session. */
export function dayFee(
  session: Pick<Session, 'FeesPerDayForMember' | 'FeesPerDayForNonMember'>,
  { IsEnable }: Payer,
): Amount {
  return IsEnable === true ? session.FeesPerDayForMember : session.FeesPerDayForNonMember;
}

const amountCounts = ['One', 'Two', 'Three', 'Four', 'Five', 'Six', 'Seven'] as const;
const planCounts = ['One', 'Two', 'Three', 'Fourth', 'Fifth', 'Sixth', 'Seventh'] as const;

interface MonthlyPrice {
  /** "40.00". Undefined if the session has no price for this many days. */
  readonly fee: string | undefined;
  /** The card processor's id for the price. */
  readonly planId: string | undefined;
}

/** `days` is the number of days a week. */
export function monthlyPrice(session: MonthlyPrices, days: number, payer: Payer): MonthlyPrice {
  const [amountCount, planCount] = [amountCounts[days - 1], planCounts[days - 1]];
  if (!amountCount || !planCount) return { fee: undefined, planId: undefined };
  const who = payer.IsEnable === true ? 'Member' : 'NonMember';
  return {
    fee: moneyText(session[`AmountFor${amountCount}DayPerWeekFor${who}`]),
    planId: session[`Stripe_${planCount}Day${who}PlanId`],
  };
}

/** The monthly fee for the fewest days a week that have a price. */
export function lowestMonthlyFee(session: MonthlyPrices, payer: Payer): string | undefined {
  return amountCounts.map((_, index) => monthlyPrice(session, index + 1, payer).fee).find(Boolean);
}
