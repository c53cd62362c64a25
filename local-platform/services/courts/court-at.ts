/*
 * Gathers from the record tree what is needed to work out a court's slots: the court, its slot
 * length, prices, bookings and recurring bookings. rowsAt turns keyed records into lists, and the
 * other functions narrow those down to one venue or court. slotPlan brings the parts together and
 * picks the rules for tables or for courts.
 */
import { bookingsPath, type BookingsByDay } from '../../../src/club/court/slots/booked-slots.ts';
import {
  applyingSetup,
  type BookingSetup,
  bookingSetupsPath,
  slotMinutes,
} from '../../../src/club/court/booking-setup.ts';
import { activityOf, courtsPath, type Court } from '../../../src/club/court/court-record.ts';
import { courtSlots, tableSlots, type SlotPlan } from '../../../src/club/court/slots/day-slots.ts';
import {
  recurringBookingsPath,
  type RecurringBooking,
} from '../../../src/club/court/recurring-bookings.ts';
import {
  priceBandsPath,
  pricesByTime,
  pricesByWeekday,
  weekdayPrices,
  type PriceBand,
  type TimedPriceBand,
} from '../../../src/club/court/slots/slot-prices.ts';
import type { ActivityKeys } from '../../../src/club/payment/choice/payment-setup.ts';
import type { RecordTree } from '../../database/record-tree.ts';
import { restaurantKey } from '../../demo-club/keys.ts';
import { fieldsOf } from '../fields.ts';

export type CourtAt = Court & { readonly $key: string };

/** What the platform keeps of a court's prices: for members and for others. */
export interface CourtPrices {
  readonly Days: readonly string[];
  readonly startTime: string;
  readonly endTime: string;
  readonly member: number;
  readonly others: number;
}

export function courtPricesPath(courtKey: string): string {
  return `LocalPlatform/CourtPrices/${courtKey}`;
}

/** The rows at a path with their keys. */
function rowsAt<Row extends object>(
  database: RecordTree,
  path: string,
): (Row & { $key: string })[] {
  const rows = Object.entries(fieldsOf(database.read(path)));
  // The key is spread in last, so it wins over a $key field within the record. A path without
  // records gives an empty list.
  return rows.map(([$key, row]) => ({ ...(row as Row), $key }));
}

export function courtsOf(database: RecordTree, activity: ActivityKeys): CourtAt[] {
  // The flag must be the boolean true, so a court without it is left out.
  return rowsAt<Court>(database, courtsPath(activity)).filter(({ IsActive }) => IsActive === true);
}

export function setupOf(
  database: RecordTree,
  activity: ActivityKeys,
): (BookingSetup & { $key: string }) | undefined {
  const setups = rowsAt<BookingSetup>(database, bookingSetupsPath(activity));
  // Setups of several venues can share this path, so those of other venues are removed before one
  // is chosen. The result is undefined if none applies.
  return applyingSetup(setups.filter(({ ClubKey }) => ClubKey === activity.ClubKey));
}

export function timedPrices(
  database: RecordTree,
  courtKey: string,
  isMember: boolean,
): TimedPriceBand[] {
  return rowsAt<CourtPrices>(database, courtPricesPath(courtKey)).map(
    ({ Days, startTime, endTime, member, others }) => ({
      Days: Object.values(Days),
      startTime,
      endTime,
      price: isMember ? member : others,
    }),
  );
}

/** What the slots of a court are made of, as the app makes them where it does so itself. */
export function slotPlan(database: RecordTree, court: CourtAt, isMember: boolean): SlotPlan {
  const activity = activityOf(court);
  // Tables and courts differ in two ways that must stay in step: how the day is divided into
  // slots, and whether prices depend on the weekday or also on the time.
  const isTable = court.ActivityKey === restaurantKey;
  const bands = rowsAt<PriceBand>(database, priceBandsPath(activity)).filter(
    ({ ClubKey }) => ClubKey === court.ClubKey,
  );
  return {
    kind: isTable ? tableSlots : courtSlots,
    court,
    minutes: slotMinutes(setupOf(database, activity)),
    priceOf: isTable
      ? pricesByWeekday(weekdayPrices(bands, isMember))
      : pricesByTime(timedPrices(database, court.$key, isMember)),
    bookings: database.read(bookingsPath(court)) as unknown as BookingsByDay | null,
    recurring: rowsAt<RecurringBooking>(database, recurringBookingsPath(activity)).filter(
      ({ CourtKey, IsActive }) => CourtKey === court.$key && IsActive === true,
    ),
  };
}
