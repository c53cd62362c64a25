import { addDays, type CalendarDay, dateParts } from '../../services/calendar/calendar-day.ts';
import type { KeyRange } from '../../services/cloud/database.ts';

/**
 * Bookings are stored under noon of their day, which is on the same day in most time zones. Holds
 * are stored under noon for courts, and under midnight for tables.
 */
export type DayKeyTime = 'noon' | 'midnight';

/**
 * Epoch milliseconds in the phone's time zone. Readers compare calendar days, so both kinds of key
 * match.
 */
export function dayKey(date: CalendarDay, moment: DayKeyTime = 'noon'): number {
  const { year, month, day } = dateParts(date);
  return new Date(year, month - 1, day, moment === 'noon' ? 12 : 0).getTime();
}

/** Selects everything that is stored under a time of this day, also from another time zone. */
export function keysOfDay(day: CalendarDay): KeyRange {
  return {
    after: `${dayKey(day, 'midnight') - 1}`,
    before: `${dayKey(addDays(day, 1), 'midnight')}`,
  };
}

/** Which kind of key this is. */
export function dayKeyTime(day: CalendarDay, key: number): DayKeyTime {
  return key === dayKey(day) ? 'noon' : 'midnight';
}
