/*
 * Works out what a member saves by paying for several dates of a group session at once. The
 * endpoint turns the query into session keys and a number of dates, and `discountsOnDates` reads
 * the session, keeps the active discounts whose threshold is reached and adds them up.
 */
import { asMoney, moneyText, sumOf } from '../../../src/club/money/money.ts';
import type { DiscountEntry } from '../../../src/club/payment/amounts/discounts.ts';
import type { SessionKeys } from '../../../src/club/session/session-record.ts';
import type { RecordTree } from '../../database/record-tree.ts';
import type { Endpoint } from '../endpoint.ts';
import { getSession } from './places.ts';

/** A discount on each date, if the member pays for at least `NoOfSessions` dates at once. */
export type WeeklyDiscount = DiscountEntry & { readonly NoOfSessions: string };

/** The discounts for paying for several dates at once. The last entry is always the total. */
export const weeklyDiscounts: Endpoint = ({ query }, { database }) => {
  const param = (name: string) => query.get(name) ?? '';
  const keys: SessionKeys = {
    ParentClubKey: param('ParentClubKey'),
    ClubKey: param('ClubKey'),
    CoachKey: param('CoachKey'),
    SessionType: 'Group',
    sessionKey: param('SessionKey'),
  };
  // A missing `NoOfSessions` becomes 0 dates. Text that isn't a number becomes `NaN`, which
  // reaches no threshold, so no discount applies.
  const { discounts, FinalDisc } = discountsOnDates(database, keys, Number(param('NoOfSessions')));
  return { body: [...discounts, { FinalDisc }] };
};

export function discountsOnDates(database: RecordTree, keys: SessionKeys, dates: number) {
  const session = getSession(database, keys) as
    { readonly Discount?: Readonly<Record<string, WeeklyDiscount>> } | undefined;
  // For 4 dates, an active discount of 1.50 from 3 dates applies as 6.00, and one from 5 dates is
  // left out.
  const discounts = Object.values(session?.Discount ?? {})
    .filter(({ IsActive, NoOfSessions }) => IsActive && dates >= Number(NoOfSessions))
    .map(({ DiscountName, AbsoluteValue }) => ({
      DiscountName,
      Discount: moneyText(AbsoluteValue),
      DiscountOn: dates,
      DiscountApplied: moneyText(asMoney(AbsoluteValue)?.times(dates)),
      IsAdvBookAvailable: true,
      DiscountAmt: moneyText(AbsoluteValue),
    }));
  // Adds up the amounts as they appear in the entries, so that the total agrees with them.
  const FinalDisc = moneyText(sumOf(discounts.map(({ DiscountApplied }) => DiscountApplied)));
  return { discounts, FinalDisc };
}
