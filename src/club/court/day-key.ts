import { type CalendarDay, dateParts } from '../../services/calendar/calendar-day.ts';

/**
 * Holds and bookings are stored under a timestamp of their day: noon for courts, midnight for
 * tables.
 */
export const dayKeyTimes = ['noon', 'midnight'] as const;
export type DayKeyTime = (typeof dayKeyTimes)[number];

/**
 * Epoch milliseconds in the phone's time zone. Readers compare calendar days, so both kinds of key
 * match.
 */
export function dayKey(date: CalendarDay, moment: DayKeyTime = 'noon'): number {
  const { year, month, day } = dateParts(date);
  return new Date(year, month - 1, day, moment === 'noon' ? 12 : 0).getTime();
}
