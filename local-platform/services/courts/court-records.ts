/*
 * Looks up a club's courts, booking setup and prices, and combines them into the plan from which
 * slots are worked out. The order code uses courtsOf to match the courts in an order and slotPlan
 * to recalculate prices, so a change here affects which orders are accepted. Everything is read
 * afresh on each call, and nothing is written.
 */
import {
  activeSetup,
  type BookingSetup,
  bookingSetupsPath,
  slotMinutes,
} from '../../../src/club/court/booking-setup.ts';
import { activityOf, type Court, courtsPath } from '../../../src/club/court/court-record.ts';
import {
  type RecurringBooking,
  recurringBookingsPath,
} from '../../../src/club/court/recurring-bookings.ts';
import { type BookingsByDay, bookingsPath } from '../../../src/club/court/slots/booked-slots.ts';
import { courtSlots, type SlotPlan, tableSlots } from '../../../src/club/court/slots/day-slots.ts';
import {
  type PriceBand,
  priceBandsPath,
  pricesByTime,
  pricesByWeekday,
  type TimedPriceBand,
  weekdayPrices,
} from '../../../src/club/court/slots/slot-prices.ts';
import type { ActivityKeys } from '../../../src/club/payment/method/payment-setup.ts';
import type { RecordTree } from '../../database/record-tree.ts';
import { restaurantKey } from '../../demo-club/keys.ts';

/**
 * The key isn't part of the stored court, so it must be split off again before the record is
 * saved.
 */
export type ListedCourt = Court & { readonly $key: string };

/** Prices for members and for others, at certain times of the week. */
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

/** The records at a path, with their keys. */
function rowsAt<Row extends object>(
  database: RecordTree,
  path: string,
): (Row & { $key: string })[] {
  const rows = Object.entries(database.read<Record<string, Row>>(path) ?? {});
  // Putting $key last makes the key in the tree win over a field of the same name.
  return rows.map(([$key, row]) => ({ ...row, $key }));
}

export function courtsOf(database: RecordTree, activity: ActivityKeys): ListedCourt[] {
  // A court whose flag is missing or false is treated as gone, so orders for it find no court.
  return rowsAt<Court>(database, courtsPath(activity)).filter(({ IsActive }) => IsActive === true);
}

export function getBookingSetup(
  database: RecordTree,
  activity: ActivityKeys,
): (BookingSetup & { $key: string }) | undefined {
  const setups = rowsAt<BookingSetup>(database, bookingSetupsPath(activity));
  // The path isn't limited to one venue, so the venue is checked first. Otherwise another venue's
  // slot length could be used.
  return activeSetup(setups.filter(({ ClubKey }) => ClubKey === activity.ClubKey));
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

/** What `slotsOfDay` needs to work out the court's slots. The app uses the same function. */
export function slotPlan(database: RecordTree, court: ListedCourt, isMember: boolean): SlotPlan {
  const activity = activityOf(court);
  // The activity decides whether this is a table. The same flag selects the kind of slots and the
  // way prices are found, so the two always match.
  const isTable = court.ActivityKey === restaurantKey;
  const bands = rowsAt<PriceBand>(database, priceBandsPath(activity)).filter(
    ({ ClubKey }) => ClubKey === court.ClubKey,
  );
  return {
    kind: isTable ? tableSlots : courtSlots,
    court,
    minutes: slotMinutes(getBookingSetup(database, activity)),
    priceOf: isTable
      ? pricesByWeekday(weekdayPrices(bands, isMember))
      : pricesByTime(timedPrices(database, court.$key, isMember)),
    bookings: database.read<BookingsByDay>(bookingsPath(court)),
    recurring: rowsAt<RecurringBooking>(database, recurringBookingsPath(activity)).filter(
      ({ CourtKey, IsActive }) => CourtKey === court.$key && IsActive === true,
    ),
  };
}
