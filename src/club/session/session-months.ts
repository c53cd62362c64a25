import { dateParts, today } from '../../services/calendar/calendar-day.ts';
import type { Session } from './session-record.ts';

type DateParts = Pick<ReturnType<typeof dateParts>, 'year' | 'month'>;

export interface SessionMonth {
  /** "Mar-2025", the key of its entry in an enrolment. */
  readonly DBProp: string;
  readonly Month: string;
  readonly Year: string;
  /** 1 to 12. */
  readonly number: number;
}

/** For a session without an end, clubs enter a date such as 9999-12-31. */
const MAX_MONTHS_AHEAD = 60;

/**
 * All months of a session, including past ones, but not those in the distant future. An incomplete
 * last month is left out.
 */
export function sessionMonths({
  StartDate,
  EndDate,
}: Pick<Session, 'StartDate' | 'EndDate'>): SessionMonth[] {
  const [start, end] = [dateParts(StartDate), dateParts(EndDate)];
  const isLastComplete = start.day <= Math.min(end.day, daysIn(start));
  const wholeMonths = monthsBetween(start, end) - (isLastComplete ? 0 : 1);
  const pastMonths = Math.max(monthsBetween(start, dateParts(today())), 0);
  const length = Math.min(wholeMonths + 1, pastMonths + MAX_MONTHS_AHEAD);
  return Array.from({ length }, (_, ahead) => sessionMonth(start.year, start.month + ahead));
}

function monthsBetween(start: DateParts, end: DateParts): number {
  return (end.year - start.year) * 12 + end.month - start.month;
}

export function monthOf(date: string): SessionMonth {
  const { year, month } = dateParts(date);
  return sessionMonth(year, month);
}

/** "2025-03-01" */
export function firstDayOf(month: SessionMonth): string {
  return dayOf(month, '01');
}

/** "2025-03-5" for day 5, and "2025-06-30" for day 31. */
export function dayOf({ Year, number }: SessionMonth, day: Session['PayByDate'] = ''): string {
  const lastDay = daysIn({ year: Number(Year), month: number });
  return `${Year}-${String(number).padStart(2, '0')}-${Number(day) > lastDay ? lastDay : day}`;
}

function daysIn({ year, month }: DateParts): number {
  return new Date(Date.UTC(year, month, 0)).getUTCDate();
}

/** Months after 12 continue into the next year. */
function sessionMonth(year: number, month: number): SessionMonth {
  const first = new Date(Date.UTC(year, month - 1)).toISOString().slice(0, 10);
  const { year: Year, month: number, monthName: Month } = dateParts(first);
  return { DBProp: `${Month}-${Year}`, Month, Year: String(Year), number };
}
