import {
  type Amount,
  asMoney,
  inPence,
  moneyText,
  normalisedAmount,
  splitEvenly,
} from '../../money/money.ts';
import { dayFee, type Payer } from '../session-fee.ts';
import type { Session } from '../session-record.ts';
import { type KeyedDate, sessionDates } from './session-dates.ts';
import type { SessionDate } from './weekly-session.ts';

export interface PricedDate extends KeyedDate {
  /** "8.50". Undefined if the club has set no price. */
  readonly AmountDue: string | undefined;
}

/** The price of a date if the member doesn't book the whole day. */
export function datePrice(
  { AmountForMember, AmountForNonMember }: SessionDate,
  { IsEnable }: Payer,
): Amount {
  return IsEnable === true ? AmountForMember : AmountForNonMember;
}

/**
 * A member who books all dates of a day pays the fee for the day instead. The fee is split between
 * these dates.
 */
export function pricedDates<Chosen extends KeyedDate>(
  session: Session,
  chosen: readonly Chosen[],
  payer: Payer,
): (Chosen & PricedDate)[] {
  const dayPrice = asMoney(dayFee(session, payer));
  const fee = dayPrice && inPence(dayPrice);
  const all = sessionDates(session);
  return chosen.map((date) => {
    const isSameDay = ({ SessionDate }: KeyedDate) => SessionDate === date.SessionDate;
    const together = chosen.filter(isSameDay);
    const isWholeDay = together.length === all.filter(isSameDay).length;
    const price =
      isWholeDay && fee
        ? splitEvenly(fee, together.length)[together.indexOf(date)]
        : datePrice(date, payer);
    return { ...date, AmountDue: moneyText(price) };
  });
}

/** Fees of 0 only count if `IsPaid` is set too. Otherwise the session isn't meant to be free. */
export function isFreeSession(session: Session): boolean {
  const fees = [session.FeesPerDayForMember, session.FeesPerDayForNonMember];
  return session.IsPaid === true && fees.every((fee) => Number(normalisedAmount(fee ?? NaN)) === 0);
}
