/*
 * Lists a member's court bookings and cancels them. Both start from `bookingsOf`, which reads the
 * bookings of one member in one parent club. The history endpoints filter these by their start and
 * turn them into rows for the app; a row's `Id` is what `cancelBooking` expects back.
 */
import { activityOf } from '../../../src/club/court/court-record.ts';
import type { BookedCourt } from '../../../src/services/web/nest/court-requests.ts';
import type { Endpoint } from '../endpoint.ts';
import { fieldsOf, textOf } from '../fields.ts';
import { badRequest, ok } from '../nest/responses.ts';
import { bookingsOf, type StoredBooking } from './bookings.ts';
import { getBookingSetup } from './court-records.ts';

function history(isListed: (booking: StoredBooking, now: Date) => boolean): Endpoint {
  return ({ pathParams: [parentClub = '', member = ''] }, { database }) => {
    const bookings = bookingsOf(database, parentClub, member);
    return ok(bookings.filter((one) => isListed(one, new Date())).map(historyRow));
  };
}

/**
 * A booking counts as past from the moment it starts, not when it ends. The two conditions are
 * opposites, so a booking is in exactly one of the lists.
 */
export const activeBookings = history(({ startsAt }, now) => startsAt > now);
export const pastBookings = history(({ startsAt }, now) => startsAt <= now);

function historyRow({ id, court, startsAt, slot }: StoredBooking): BookedCourt {
  // Hour 24 becomes 00, so a slot that ends at midnight gets "00:00:00". Hour 9 and minute 5 give
  // "09:05:00".
  const time = (hour: unknown, minute: unknown) =>
    `${[Number(hour) % 24, Number(minute), 0].map((part) => `${part}`.padStart(2, '0')).join(':')}`;
  return {
    Id: id,
    booking_date: startsAt.toISOString(),
    slot_start_time: time(slot.StartHour, slot.StartMin),
    slot_end_time: time(slot.EndHour, slot.EndMin),
    courtname: court.CourtName,
    court_type: court.Surface ?? court.Floor,
    name: court.ClubName,
    activitykey: court.ActivityKey,
    clubkey: court.ClubKey,
  };
}

/** Frees the slot, unless the club's deadline for cancelling has passed. */
export const cancelBooking: Endpoint = ({ body }, { database }) => {
  const { id, cancelby } = fieldsOf(body);
  // The id starts with the parent club's key, followed by a slash.
  const [parentClub = ''] = textOf(id).split('/');
  // Searches only the bookings of the member who cancels, so the id of someone else's booking
  // isn't found.
  const booking = bookingsOf(database, parentClub, textOf(cancelby)).find((one) => one.id === id);
  if (!booking) return badRequest("We can't find this booking.");
  const { MemberCancellationAllowedHours = 0 } =
    getBookingSetup(database, activityOf(booking.court)) ?? {};
  const hours = (booking.startsAt.getTime() - Date.now()) / 3_600_000;
  // With 24 allowed hours, a booking exactly 24 hours away is refused. Without a setting,
  // cancelling is possible until the start.
  if (hours <= Number(MemberCancellationAllowedHours))
    return badRequest("It's too late to cancel this booking.");
  const path = `CourtBooking/ParentClub/${booking.id}`;
  const [slot] = Object.keys(booking.booking.SlotInfo ?? {});
  // The booking's record stays and is marked as cancelled.
  database.merge(path, {
    IsCancel: 'true',
    IsActive: false,
    CancelTime: Date.now(),
    [`SlotInfo/${slot}/IsEnable`]: true,
  });
  return ok(true, 'Cancelled');
};
