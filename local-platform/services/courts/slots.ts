import { isSameTime } from '../../../src/club/court/slot-times.ts';
import type { BookingsByDay } from '../../../src/club/court/slots/booked-slots.ts';
import { slotsOfDay, type TimeSlot } from '../../../src/club/court/slots/day-slots.ts';
import { surfaceKey } from '../../../src/club/court/surfaces.ts';
import { calendarDay } from '../../../src/services/calendar/calendar-day.ts';
import type { CourtSlot } from '../../../src/services/web/nest/court-requests.ts';
import type { Endpoint } from '../endpoint.ts';
import { ok } from '../nest/responses.ts';
import { courtsOf, getBookingSetup, slotPlan, timedPrices } from './court-records.ts';

/** A day's slots of every court that was asked for, priced for who asks. */
export const courtSlots: Endpoint = ({ query }, { database }) => {
  const asked = (name: string) => query.get(name) ?? '';
  const activity = {
    ParentClubKey: asked('parentKey'),
    ClubKey: asked('clubKey'),
    ActivityKey: asked('activityKey'),
  };
  const bookingDetails = getBookingSetup(database, activity);
  if (!bookingDetails) return ok('No Booking Setup');
  const isMember = asked('isMember').startsWith('true');
  const [day, wanted] = [asked('date'), asked('courtKey')];
  const courts = courtsOf(database, activity).filter((court) =>
    ['all', court.$key, surfaceKey(court)].includes(wanted),
  );
  const allCourtSlots = courts.map((court) => {
    const plan = slotPlan(database, court, isMember);
    const slots = slotsOfDay(plan, day).map((slot): CourtSlot => ({
      StartHour: slot.StartHour,
      StartMin: slot.StartMin,
      EndHour: slot.EndHour,
      EndMin: slot.EndMin,
      Price: Number(slot.Price),
      IsEnable: slot.IsEnable,
      ...(slot.IsEnable
        ? Number(slot.Price) === 0 && { text: bookingDetails.FreeCourtText || 'Free' }
        : { MemberName: slot.MemberName, MemberKey: whoHas(plan.bookings, day, slot) }),
    }));
    return [court.$key, { slots }];
  });
  return ok({ bookingDetails, allCourtSlots: Object.fromEntries(allCourtSlots) });
};

/** The key of who has booked it; the administrators have what nobody has booked. */
function whoHas(bookings: BookingsByDay | null, day: string, slot: TimeSlot): string {
  const booked = Object.entries(bookings ?? {})
    .filter(([key]) => calendarDay(Number(key)) === day)
    .flatMap(([, { Slots }]) => Object.values(Slots ?? {}))
    .find(({ SlotInfo }) => Object.values(SlotInfo ?? {}).some((one) => isSameTime(one, slot)));
  return booked?.BookedMemberKey ?? 'admin';
}

export const priceBands: Endpoint = ({ query }, { database }) =>
  ok(timedPrices(database, query.get('courtKey') ?? '', query.get('isMember') === 'true'));
