import type { CalendarDay } from '../../../services/calendar/calendar-day.ts';
import { moneyText } from '../../money/money.ts';
import { monthlyPrice, type Payer } from '../../session/session-fee.ts';
import { monthOf, type SessionMonth, sessionMonths } from '../../session/session-months.ts';
import type { Session } from '../../session/session-record.ts';
import type { MonthlyChoice } from './new-enrolment.ts';

/** The member's choices for a monthly session: first the month, then the days. */
export interface MonthlySelection extends MonthlyChoice {
  readonly month?: SessionMonth;
}

/** The selection before a person is chosen. It has the session's own fee, if there is one. */
export function emptyMonthlySelection({
  SessionFee,
}: Pick<Session, 'SessionFee'>): MonthlySelection {
  return { days: '', fee: moneyText(SessionFee), planId: undefined };
}

export function sessionDays({ Days }: Pick<Session, 'Days'>): string[] {
  return (Days ?? '').split(',').filter(Boolean);
}

/**
 * The selection for another person starts with the current month. If the session doesn't run then,
 * the previous days and fee stay until the member chooses a month.
 */
export function selectionForPerson(
  session: Session,
  payer: Payer,
  previous: MonthlySelection,
  today: CalendarDay,
): MonthlySelection {
  const { DBProp: thisMonth } = monthOf(today);
  const offered = sessionMonths(session).find(({ DBProp }) => DBProp === thisMonth);
  return offered ? selectionFromMonth(session, payer, offered) : { ...previous, month: undefined };
}

/** Choosing a month clears the days. A session's only day is selected automatically. */
export function selectionFromMonth(
  session: Session,
  payer: Payer,
  month: SessionMonth,
): MonthlySelection {
  const days = sessionDays(session);
  return { month, ...onDays(session, payer, days.length === 1 ? days : []) };
}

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

/** The club can change its prices while the page is open. */
export function atCurrentPrice(
  session: Session,
  payer: Payer | undefined,
  selection: MonthlySelection,
): MonthlySelection {
  if (!payer || !selection.days) return selection;
  return { ...selection, ...onDays(session, payer, selection.days.split(',')) };
}

function onDays(session: Session, payer: Payer, days: readonly string[]): MonthlyChoice {
  return { days: days.join(), ...monthlyPrice(session, days.length, payer) };
}
