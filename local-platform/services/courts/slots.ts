/*
 * Answers which slots the courts have on a day, and what they cost. For each matching court,
 * `slotPlan` gathers the stored data, `slotsOfDay` turns it into the day's slots, and the endpoint
 * shapes these for the app: taken slots name their booker, and free ones may carry a text. A
 * second endpoint returns a court's prices by time.
 */
import { bookingsOfSlot } from '../../../src/club/court/slots/booked-slots.ts';
import { slotsOfDay } from '../../../src/club/court/slots/day-slots.ts';
import { surfaceKey } from '../../../src/club/court/surfaces.ts';
import type { CourtSlot } from '../../../src/services/web/nest/court-requests.ts';
import type { Endpoint } from '../endpoint.ts';
import { ok } from '../nest/responses.ts';
import { courtsOf, getBookingSetup, slotPlan, timedPrices } from './court-records.ts';

/** A day's slots on the requested courts, with the prices for members or for others. */
export const courtSlots: Endpoint = ({ query }, { database }) => {
  const param = (name: string) => query.get(name) ?? '';
  const activity = {
    ParentClubKey: param('parentKey'),
    ClubKey: param('clubKey'),
    ActivityKey: param('activityKey'),
  };
  const bookingDetails = getBookingSetup(database, activity);
  // The answer is a text instead of slots, so callers can't count on `allCourtSlots` being there.
  if (!bookingDetails) return ok('No Booking Setup');
  // The app can send the member's key after the "true" or "false", so only the start is compared.
  const isMember = param('isMember').startsWith('true');
  const [day, courtOrSurface] = [param('date'), param('courtKey')];
  // `courtKey` can hold one court's key, a surface's key or "all".
  const courts = courtsOf(database, activity).filter((court) =>
    ['all', court.$key, surfaceKey(court)].includes(courtOrSurface),
  );
  const allCourtSlots = courts.map((court) => {
    const plan = slotPlan(database, court, isMember);
    const slots = slotsOfDay(plan, day).map((slot): CourtSlot => {
      const { StartHour, StartMin, EndHour, EndMin, IsEnable, MemberName } = slot;
      // A number is needed for the comparison with 0 below.
      const Price = Number(slot.Price);
      const fields = { StartHour, StartMin, EndHour, EndMin, Price, IsEnable };
      if (!IsEnable) {
        const [booking] = bookingsOfSlot(plan.bookings, day, slot);
        // Other taken slots belong to the administrators.
        return { ...fields, MemberName, MemberKey: booking?.BookedMemberKey ?? 'admin' };
      }
      return Price === 0 ? { ...fields, text: bookingDetails.FreeCourtText || 'Free' } : fields;
    });
    return [court.$key, { slots }];
  });
  return ok({ bookingDetails, allCourtSlots: Object.fromEntries(allCourtSlots) });
};

/**
 * Here `isMember` must be exactly "true", with nothing after it.
 */
export const priceBands: Endpoint = ({ query }, { database }) =>
  ok(timedPrices(database, query.get('courtKey') ?? '', query.get('isMember') === 'true'));
