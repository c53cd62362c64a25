import { addDays, type CalendarDay } from '../../../services/calendar/calendar-day.ts';
import { dateText } from '../../../services/calendar/date-text.ts';
import type { WithKey } from '../../../services/cloud/database.ts';
import { asText } from '../../../services/cloud/parse-record.ts';
import { type Amount, decimal } from '../../money/money.ts';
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
import type { SlotPrice } from './slot-prices.ts';

/** A slot that is made on the phone: minutes below 10 are two digits as text, hours are numbers. */
export interface TimeSlot extends SlotTimes, RecurringMark {
  /** 0 for a free one. */
  readonly Price: Amount;
  readonly IsBooked: boolean;
  readonly IsActive: true;
  /** Whether nobody has it yet. */
  readonly IsEnable: boolean;
  /** Of the member's hold. */
  readonly BlockedKey?: string;
}

/** One day of a court's slots. */
export interface DaySlots {
  /** "Fri" */
  readonly Day: string;
  /** "5 Mar" */
  readonly Date: string;
  /** "Today", "Tomorrow", then the date. */
  readonly label: string;
  readonly Slots: readonly TimeSlot[];
  readonly CourtInfo: WithKey<Court>;
  /** The key of the day. */
  readonly CreatedDate: number;
}

/** What a member holds and the next pages book: each slot with its day, in the order held. */
export type HeldSlotMap = ReadonlyMap<TimeSlot, DaySlots>;

/** In what the slots of courts and those of restaurant tables differ. */
interface SlotKind {
  readonly dayMoment: DayKeyTime;
  /** Whether an end at one in the morning is stored as 1 and not as 25. */
  readonly endsWrap: boolean;
  /** Whether a recurring booking can differ on single days. */
  readonly hasSingleDays: boolean;
}

export const courtSlots: SlotKind = { dayMoment: 'noon', endsWrap: false, hasSingleDays: true };
export const tableSlots: SlotKind = { dayMoment: 'midnight', endsWrap: true, hasSingleDays: false };

export interface SlotPlan {
  readonly kind: SlotKind;
  readonly court: WithKey<Court>;
  /** Minutes of a slot. */
  readonly minutes: number;
  readonly priceOf: SlotPrice;
  readonly bookings: BookingsByDay | null;
  readonly recurring: readonly WithKey<RecurringBooking>[];
}

/** The days that can be booked from now on. One on which the court is closed has no slots. */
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
      CreatedDate: dayKey(day, plan.kind.dayMoment),
    };
  });
}

/** What starts in the running hour still shows, what started earlier today doesn't. */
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
        plan.kind.hasSingleDays,
      );
      const price = plan.priceOf(weekday, from);
      return {
        ...times,
        Price: Number(price) > 0 ? price : Math.max(0, decimal(price)?.toNumber() ?? 0),
        IsBooked: false,
        IsActive: true,
        IsEnable: !booked && !recurring,
        ...(booked && { MemberName: booked.MemberName }),
        ...recurring,
      };
    });
}

/** The last slot may end after the court has closed. */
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
 * The minutes of the day between which a court is open; no value where it is closed. Midnight ends a
 * day as "24:00"; hours that begin or end with the hour 0 count as closed.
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
