import { type CalendarDay, dateParts } from '../../services/calendar/calendar-day.ts';

/** Holds and bookings of courts lie under the noon of their day, those of tables under its midnight. */
export const dayKeyTimes = ['noon', 'midnight'] as const;
export type DayKeyTime = (typeof dayKeyTimes)[number];

/** Epoch milliseconds by the phone's clock. Readers compare calendar days, so that both keys meet. */
export function dayKey(date: CalendarDay, moment: DayKeyTime = 'noon'): number {
  const { year, month, day } = dateParts(date);
  return new Date(year, month - 1, day, moment === 'noon' ? 12 : 0).getTime();
}
