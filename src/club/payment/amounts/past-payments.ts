/*
 * Turns the paid sessions of the platform into flat rows for a list of past payments. Sessions are
 * sorted by their latest payment date, then each becomes one row, or one row per paid month if it
 * is monthly. Both kinds of row come from the same builder, which takes names from the session and
 * money, dates and times from the session or month that was paid.
 */
import { dateText } from '../../../services/calendar/date-text.ts';
import { asText } from '../../../services/cloud/parse-record.ts';
import { safeFlatMap } from '../../../services/lists/safe-flat-map.ts';
import type { PaidMonth, PaidSession } from '../../../services/web/node-service.ts';
import { fullName } from '../../member/full-name.ts';
import { type Amount, difference, moneyText } from '../../money/money.ts';

/** A payment for a session, or for one month of it. */
export interface PastPayment {
  /** "05-Mar-24" */
  readonly date: string;
  readonly method: string;
  /** Only for monthly sessions. */
  readonly month?: string;
  readonly who: string;
  readonly what: string;
  /** "Mar-2024 Mon - 18:00hrs" */
  readonly when: string;
  readonly coach: string;
  readonly clubKey: string;
  /**
   * Formatted as money for an ordinary session, but passed on as recorded for a month.
   */
  readonly amount: Amount;
  /** Negative if something was added to the fee. Undefined if exactly the fee was paid. */
  readonly discount?: string;
  readonly term: string;
}

/** Newest first. The months of a session stay together, in the platform's order. */
export function pastPayments(paid: readonly PaidSession[]): PastPayment[] {
  // Sorts a copy, because `sort` changes its array. Dates such as "2024-03-05" sort correctly as
  // text, and a session without a date comes last.
  const newestFirst = [...paid].sort((one, other) =>
    latestDate(other).localeCompare(latestDate(one)),
  );
  // The fields after the spread replace those from `payment`, so a month shows "Monthly" as its
  // term. A monthly session without paid months gives no row.
  return safeFlatMap(newestFirst, (session): PastPayment | PastPayment[] =>
    session.isMonthlySes === true
      ? (session.MonthsPaidFor ?? []).map((month) => ({
          ...payment(session, month),
          month: month.MonthPaidFor ?? '',
          when: [month.MonthNeedtoPay, timesOf(month)].filter(Boolean).join(' '),
          term: 'Monthly',
        }))
      : { ...payment(session, session), amount: moneyText(session.AmountPaid) },
  );
}

/**
 * An ordinary session is passed twice, as it carries its own payment fields.
 */
function payment(session: PaidSession, paid: PaidMonth): PastPayment {
  // Fee minus payment: 50 and 45 give "5.00", 50 and 51.5 give "-1.50".
  const discount = difference(paid.TotalFeesAmount, paid.AmountPaid);
  return {
    date: dateText(paid.TransactionDate, 'DD-MMM-YY') ?? '',
    method: paid.PaidBy ?? '',
    who: fullName(session),
    what: asText(session.SessionName),
    when: timesOf(paid),
    coach: asText(session.CoachName),
    clubKey: session.ClubKey ?? '',
    amount: paid.AmountPaid,
    discount: discount.eq(0) ? undefined : moneyText(discount),
    term: session.Term ?? '',
  };
}

/**
 * Leaves out a missing part together with the dash: "Mon - 18:00hrs", or just "Mon" without a
 * start time.
 */
function timesOf({ Days, StartTime = '' }: PaidMonth): string {
  return [asText(Days), StartTime && `${StartTime}hrs`].filter(Boolean).join(' - ');
}

/**
 * The session's own date wins. Otherwise the last of the sorted month dates counts, or an empty
 * text if there are none. `map` has made a new array, so sorting it leaves the record's months in
 * their order.
 */
function latestDate({ TransactionDate, MonthsPaidFor }: PaidSession): string {
  const months = (MonthsPaidFor ?? []).map((month) => asText(month.TransactionDate));
  return asText(TransactionDate) || (months.sort().at(-1) ?? '');
}
