import { addDays, type CalendarDay } from '../../../services/calendar/calendar-day.ts';
import { dateText } from '../../../services/calendar/date-text.ts';
import type { WithKey } from '../../../services/cloud/database.ts';
import { asText } from '../../../services/cloud/parse-record.ts';
import type { Court } from '../court-record.ts';
import { dayKey, type DayKeyTime } from '../day-key.ts';
import {
  type RecurringBooking,
  recurringMark,
  type RecurringMark,
  type TimedSlot,
} from '../recurring-bookings.ts';
import { isSameTime, minuteOfDay, type SlotTimes } from '../slot-times.ts';
import { type BookingsByDay, takenSlots } from './booked-slots.ts';
import { chargedPrice, type SlotPrice } from './slot-prices.ts';

/** A slot that the phone works out. Hours are numbers. Minutes below 10 are text, such as "05". */
export interface TimeSlot extends SlotTimes, RecurringMark {
  /** 0 if it costs nothing. */
  readonly Price: number | string;
  readonly IsBooked: boolean;
  readonly IsActive: true;
  /** Whether it can still be booked. */
  readonly IsEnable: boolean;
  /** The key of the member's hold. */
  readonly BlockedKey?: string;
}

/** A court's slots on one day. */
export interface DaySlots {
  /** "Fri" */
  readonly Day: string;
  /** "5 Mar" */
  readonly Date: string;
  /** "Today", "Tomorrow", then the date. */
  readonly label: string;
  readonly Slots: readonly TimeSlot[];
  readonly CourtInfo: WithKey<Court>;
  /** The day as a key from `dayKey`. */
  readonly CreatedDate: number;
}

/**
 * The slots that a member holds, as passed to the next pages. Each has its day. They are in the
 * order in which the member tapped them.
 */
export type HeldSlotMap = ReadonlyMap<TimeSlot, DaySlots>;

/** The differences between slots of courts and of restaurant tables. */
interface SlotKind {
  readonly dayKeyTime: DayKeyTime;
  /** Whether a slot that ends at 1 am has the end hour 1 and not 25. */
  readonly endsWrap: boolean;
  /** Whether recurring bookings can have exceptions for single days. */
  readonly hasExceptions: boolean;
}

export const courtSlots: SlotKind = { dayKeyTime: 'noon', endsWrap: false, hasExceptions: true };
export const tableSlots: SlotKind = {
  dayKeyTime: 'midnight',
  endsWrap: true,
  hasExceptions: false,
};

export interface SlotPlan {
  readonly kind: SlotKind;
  readonly court: WithKey<Court>;
  /** The length of a slot. */
  readonly minutes: number;
  readonly priceOf: SlotPrice;
  readonly bookings: BookingsByDay | null;
  readonly recurring: readonly WithKey<RecurringBooking>[];
}

/** The next `count` days, starting today. Days on which the court is closed have no slots. */
export function daysOfSlots(plan: SlotPlan, count: unknown, now = new Date()): DaySlots[] {
  const first = dateOf(now);
  const length = Math.max(0, Math.ceil(Number(count)) || 0);
  return Array.from({ length }, (_, index) => {
    const day = addDays(first, index);
    const Date = dateText(day, 'D MMM')!;
    return {
      Day: dateText(day, 'ddd')!,
      Date,
      label: ['Today', 'Tomorrow'][index] ?? Date,
      Slots: slotsOfDay(plan, day, now),
      CourtInfo: plan.court,
      CreatedDate: dayKey(day, plan.kind.dayKeyTime),
    };
  });
}

/** Today's list starts with the current hour, including slots that have already started in it. */
export function slotsOfDay(plan: SlotPlan, day: CalendarDay, now = new Date()): TimeSlot[] {
  const weekday = dateText(day, 'ddd')!;
  const taken = takenSlots(plan.bookings).get(day) ?? [];
  const firstHour = day === dateOf(now) ? now.getHours() : 0;
  return timesOfDay(plan, weekday)
    .filter(({ StartHour }) => Number(StartHour) >= firstHour)
    .map(({ from, until, ...times }) => {
      const booked = taken.findLast((slot) => isSameTime(slot, times));
      const recurring = recurringMark(
        plan.recurring,
        day,
        { from, until, ...times },
        plan.kind.hasExceptions,
      );
      return {
        ...times,
        Price: chargedPrice(plan.priceOf(weekday, from)),
        IsBooked: false,
        IsActive: true,
        IsEnable: !booked && !recurring,
        ...(booked && ({ MemberName: booked.MemberName } satisfies Partial<TimeSlot>)),
        ...recurring,
      };
    });
}

/** The last slot can end after the court closes. */
function timesOfDay({ court, minutes, kind }: SlotPlan, weekday: string): TimedSlot[] {
  const opening = openingOn(court, weekday);
  if (!opening || !(minutes > 0)) return [];
  const { from, until } = opening;
  return Array.from({ length: Math.ceil((until - from) / minutes) }, (_, index) => {
    const [start, end] = [from + index * minutes, from + (index + 1) * minutes];
    const endHour = Math.floor(end / 60);
    return {
      from: start,
      until: end,
      StartHour: Math.floor(start / 60),
      StartMin: minuteText(start),
      EndHour: kind.endsWrap && endHour > 24 ? endHour - 24 : endHour,
      EndMin: minuteText(end),
    };
  });
}

/**
 * The opening hours in minutes since midnight, or undefined if the court is closed. A day ends at
 * "24:00". The court counts as closed if its hours start or end with hour 0.
 */
function openingOn(court: Court, weekday: string): { from: number; until: number } | undefined {
  const [days, starts, ends] = [court.Days, court.StartTime, court.EndTime].map((list) =>
    asText(list).split(','),
  );
  const index = days!.lastIndexOf(weekday);
  const [from, until] = [minuteOfDay(starts![index]), minuteOfDay(ends![index])];
  const isOpen = from >= 60 && until >= 60 && until <= 24 * 60 && from < until;
  return isOpen ? { from, until } : undefined;
}

function minuteText(minute: number): number | string {
  const rest = minute % 60;
  return rest < 10 ? `0${rest}` : rest;
}

function dateOf(now: Date): CalendarDay {
  return dateText(now.getTime(), 'YYYY-MM-DD')!;
}
