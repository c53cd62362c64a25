import { type Amount, moneyText, splitEvenly } from '../../money/money.ts';
import { dayFee, type Payer } from '../session-fee.ts';
import type { Session } from '../session-record.ts';
import { type KeyedDate, sessionDates } from './session-dates.ts';
import type { SessionDate } from './weekly-session.ts';

/** A chosen date and what it costs. */
export interface PricedDate extends KeyedDate {
  /** "8.50"; no value where the club has set no price. */
  readonly AmountDue: string | undefined;
}

/** What a date costs by itself. */
export function datePrice(
  { AmountForMember, AmountForNonMember }: SessionDate,
  { IsEnable }: Payer,
): Amount {
  return IsEnable === true ? AmountForMember : AmountForNonMember;
}

/** Whoever takes all dates of a day pays the fee for the day, which these dates then share. */
export function pricedDates<Chosen extends KeyedDate>(
  session: Session,
  chosen: readonly Chosen[],
  payer: Payer,
): (Chosen & PricedDate)[] {
  const fee = moneyText(dayFee(session, payer));
  const all = sessionDates(session);
  return chosen.map((date) => {
    const isSameDay = ({ SessionDate }: KeyedDate) => SessionDate === date.SessionDate;
    const together = chosen.filter(isSameDay);
    const isWholeDay = together.length === all.filter(isSameDay).length;
    const AmountDue =
      isWholeDay && fee
        ? splitEvenly(fee, together.length)[together.indexOf(date)]
        : moneyText(datePrice(date, payer));
    return { ...date, AmountDue };
  });
}

/** Both fees are 0, and the club means it. */
export function isFreeSession(session: Session): boolean {
  const fees = [session.FeesPerDayForMember, session.FeesPerDayForNonMember];
  return session.IsPaid === true && fees.every((fee) => Number(fee ?? NaN) === 0);
}
