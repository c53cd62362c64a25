import type { CalendarDay } from '../../../services/calendar/calendar-day.ts';
import { moneyText } from '../../money/money.ts';
import { monthlyPrice, type Payer } from '../../session/session-fee.ts';
import { monthOf, type SessionMonth, sessionMonths } from '../../session/session-months.ts';
import type { Session } from '../../session/session-record.ts';
import type { MonthlyChoice } from './new-enrolment.ts';

/** What the member has chosen of a monthly session so far: the first month, then the days. */
export interface MonthlySelection extends MonthlyChoice {
  readonly month?: SessionMonth;
}

/** Until somebody is chosen, the session's own fee shows, if it has one. */
export function emptyMonthlySelection({
  SessionFee,
}: Pick<Session, 'SessionFee'>): MonthlySelection {
  return { days: '', fee: moneyText(SessionFee), planId: undefined };
}

export function sessionDays({ Days }: Pick<Session, 'Days'>): string[] {
  return (Days ?? '').split(',').filter(Boolean);
}

/**
 * The selection for another person begins in this month. When the session doesn't offer it, the
 * earlier days and fee go on showing until the member chooses a month.
 */
export function selectionForPerson(
  session: Session,
  payer: Payer,
  earlier: MonthlySelection,
  today: CalendarDay,
): MonthlySelection {
  const { DBProp: thisMonth } = monthOf(today);
  const offered = sessionMonths(session).find(({ DBProp }) => DBProp === thisMonth);
  return offered ? selectionFromMonth(session, payer, offered) : { ...earlier, month: undefined };
}

/** Each choice of a month clears the days. A session's only day needs no choice. */
export function selectionFromMonth(
  session: Session,
  payer: Payer,
  month: SessionMonth,
): MonthlySelection {
  const days = sessionDays(session);
  return { month, ...onDays(session, payer, days.length === 1 ? days : []) };
}

/** Adds the day or takes it away. */
export function withDayToggled(
  session: Session,
  payer: Payer,
  selection: MonthlySelection,
  day: string,
): MonthlySelection {
  const chosen = selection.days.split(',');
  const days = sessionDays(session).filter((each) => chosen.includes(each) !== (each === day));
  return { ...selection, ...onDays(session, payer, days) };
}

function onDays(session: Session, payer: Payer, days: readonly string[]): MonthlyChoice {
  return { days: days.join(), ...monthlyPrice(session, days.length, payer) };
}
