import { decimal, moneyText, totalText } from '../../../src/club/money/money.ts';
import type { DiscountEntry } from '../../../src/club/payment/dues/discounts.ts';
import type { Endpoint } from '../endpoint.ts';
import { getSession } from './places.ts';

/** A price cut on each date for those who pay for at least so many at once. */
export type WeeklyDiscount = DiscountEntry & { readonly NoOfSessions: string };

/**
 * What a member saves who pays for several dates at once. The last entry is the sum; it stands alone
 * when there is no discount.
 */
export const weeklyDiscounts: Endpoint = ({ query }, { database }) => {
  const asked = (name: string) => query.get(name) ?? '';
  const dates = Number(asked('NoOfSessions'));
  const session = getSession(database, {
    ParentClubKey: asked('ParentClubKey'),
    ClubKey: asked('ClubKey'),
    CoachKey: asked('CoachKey'),
    SessionType: 'Group',
    sessionKey: asked('SessionKey'),
  }) as { readonly Discount?: Readonly<Record<string, WeeklyDiscount>> } | undefined;
  const discounts = Object.values(session?.Discount ?? {})
    .filter(({ IsActive, NoOfSessions }) => IsActive && dates >= Number(NoOfSessions))
    .map(({ DiscountName, AbsoluteValue }) => ({
      DiscountName,
      Discount: moneyText(AbsoluteValue),
      DiscountOn: dates,
      DiscountApplied: moneyText(decimal(AbsoluteValue)?.times(dates)),
      IsAdvBookAvailable: true,
      DiscountAmt: moneyText(AbsoluteValue),
    }));
  const FinalDisc = totalText(discounts.map(({ DiscountApplied }) => DiscountApplied));
  return { body: [...discounts, { FinalDisc }] };
};
