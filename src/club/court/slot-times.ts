import type { CalendarDay } from '../../services/calendar/calendar-day.ts';
import { dateText } from '../../services/calendar/date-text.ts';

/** Numbers, or text such as "05". */
export interface SlotTimes {
  readonly StartHour: number | string;
  readonly StartMin: number | string;
  readonly EndHour: number | string;
  readonly EndMin: number | string;
}

/** Compares both the start and the end. */
export function isSameTime(one: SlotTimes, other: SlotTimes): boolean {
  return timeKey(one) === timeKey(other);
}

/** "9:0-10:30", no matter whether the times are numbers or text. */
export function timeKey({ StartHour, StartMin, EndHour, EndMin }: SlotTimes): string {
  const [startHour, startMinute, endHour, endMinute] = [StartHour, StartMin, EndHour, EndMin].map(
    Number,
  );
  return `${startHour}:${startMinute}-${endHour}:${endMinute}`;
}

/** "9:00" */
export function startText({ StartHour, StartMin }: Omit<SlotTimes, 'EndHour' | 'EndMin'>): string {
  return `${StartHour}:${`${StartMin}`.padStart(2, '0')}`;
}

export function endText({ EndHour, EndMin }: Omit<SlotTimes, 'StartHour' | 'StartMin'>): string {
  return startText({ StartHour: EndHour, StartMin: EndMin });
}

/** "9:00 - 10:00" */
export function timeText(slot: SlotTimes): string {
  return `${startText(slot)} - ${endText(slot)}`;
}

/** "9:00 - 10:00 (Fri 5 Mar)" */
export function dayAndTimeText(slot: SlotTimes, day: CalendarDay): string {
  return `${timeText(slot)} (${dateText(day, 'ddd D MMM')})`;
}

/** 570 for "09:30", NaN for text that isn't a time. */
export function minuteOfDay(time: string | undefined): number {
  const [hour, minute] = `${time}`.split(':').map(Number);
  return hour! * 60 + minute!;
}
