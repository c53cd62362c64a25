import { type CalendarDay, MONTHS } from '../../services/calendar/calendar-day.ts';
import { rangeText } from '../../services/texts/joined-texts.ts';

/** A financial year of the club. Its months are short names, such as "Apr". */
export interface FinancialYear {
  StartMonth: string;
  StartYear: number | string;
  EndMonth: string;
  EndYear: number | string;
}

export function yearsPath(parentClubKey: string): string {
  return `FinancialYear/Type2/${parentClubKey}`;
}

export interface PickedYears<Year> {
  readonly current: Year;
  readonly next: Year | undefined;
}

/**
 * Finds the year that includes this day, and the one that the club added after it. If several
 * include the day, a calendar year comes first. Undefined if none does.
 */
export function yearsAt<Year extends FinancialYear>(
  years: readonly Year[],
  day: CalendarDay,
): PickedYears<Year> | undefined {
  const [year, month] = day.split('-').map(Number) as [number, number];
  const spans = years.map(({ StartMonth, StartYear, EndMonth, EndYear }) => ({
    startYear: Number(StartYear),
    endYear: Number(EndYear),
    hasBegun: MONTHS.indexOf(StartMonth) < month,
    isOver: MONTHS.indexOf(EndMonth) < month - 1,
  }));
  const calendarYear = spans.findIndex(
    ({ startYear, endYear, isOver }) => startYear === endYear && endYear === year && !isOver,
  );
  const index =
    calendarYear >= 0
      ? calendarYear
      : spans.findIndex(
          ({ startYear, endYear, hasBegun, isOver }) =>
            startYear <= year && endYear >= year && (startYear === year ? hasBegun : !isOver),
        );
  const current = years[index];
  return current && { current, next: years[index + 1] };
}

/** "FY Apr 2026 - Mar 2027" */
export function yearLabel(year: Partial<FinancialYear>): string {
  const start = [year.StartMonth, year.StartYear].filter(Boolean).join(' ');
  const end = [year.EndMonth, year.EndYear].filter(Boolean).join(' ');
  return `FY ${rangeText(start, end, ' - ')}`;
}
