/*
 * Prepares the slot prices and the fee requests that `BookingFees` adds up. `heldSlotFees` reads
 * the prices straight from the slots and wraps the two requests in functions, so nothing is sent
 * until they are called. The guest fee is passed on as the platform returns it, while the
 * floodlight fee first goes through `floodlightFees`, which may replace it with the club's own.
 */
import { dateText } from '../../../services/calendar/date-text.ts';
import type { NestCourtbooking } from '../../../services/web/nest/nest-courtbooking.ts';
import { type Amount, exactSum, orZero } from '../../money/money.ts';
import type { BookingRules } from '../booking-setup.ts';
import type { Court } from '../court-record.ts';
import type { FeeSources } from './booking-fees.ts';
import type { SlotToBook } from './held-slots.ts';

/** Who books, and by which rules. */
interface HeldSlotBooking {
  readonly parentClubKey: string;
  readonly isMember: boolean;
  /**
   * While these are undefined, the floodlights cost what the platform says, or 0.
   */
  readonly rules: Partial<BookingRules> | undefined;
}

/** The fees for slots that the phone worked out. All belong to one court or table. */
export function heldSlotFees(
  nest: Pick<NestCourtbooking, 'floodlightTotal' | 'guestTotal'>,
  slots: readonly SlotToBook[],
  booking: HeldSlotBooking,
): FeeSources {
  // The first slot's court stands for all of them in the requests and in the check for
  // floodlights. An empty list gives empty keys.
  const court = slots[0]?.court;
  const activity = {
    ClubKey: court?.ClubKey ?? '',
    ActivityKey: court?.ActivityKey ?? '',
    ParentClubKey: booking.parentClubKey,
  };
  const timesOf = ({ slot: { EndHour, EndMin, StartHour, StartMin } }: SlotToBook) => ({
    EndHour,
    EndMin,
    StartHour,
    StartMin,
  });
  return {
    slotPrices: slots.map(({ slot }) => slot.Price),
    floodlight: async () => {
      // Floodlights are requested by court and calendar day, whereas the guest request below sends
      // the weekday, such as "Fri", and no court.
      const floodlightdata = slots.map((one) => ({
        ...timesOf(one),
        Date: one.day,
        CourtKey: one.court.$key,
      }));
      const IsMember = booking.isMember;
      const response = await nest.floodlightTotal({ ...activity, IsMember, floodlightdata });
      const fees = floodlightFees(response.data?.floodLightFees, court, slots.length, booking);
      // The status and a null `data` are kept, so that `BookingFees` still treats a failed request
      // as an error and doesn't show the club's price in its place.
      return { ...response, data: response.data && { floodLightFees: fees } };
    },
    // `BookingFees` calls this again for another number of guests, so the count is a parameter and
    // isn't fixed with the other values.
    guests: (NoofGuest) => {
      const Guestdata = slots.map((one) => ({
        ...timesOf(one),
        Day: dateText(one.day, 'ddd') ?? '',
      }));
      return nest.guestTotal({ ...activity, NoofGuest, Guestdata });
    },
  };
}

/** Uses the price in the club's rules if the platform has none. */
export function floodlightFees(
  platformFees: Amount,
  court: Pick<Court, 'FloodLight'> | undefined,
  slotCount: number,
  { rules, isMember }: Pick<HeldSlotBooking, 'rules' | 'isMember'>,
): number {
  const fees = orZero(platformFees).toNumber();
  const payment = rules?.PaymentOptionForFloodLight;
  // Any platform price other than 0 is final. Otherwise `fees` is 0 here, and stays 0 if the court
  // has no lights, or if the club takes the money offline or hasn't set how it is paid.
  if (fees || court?.FloodLight !== 'Yes' || !payment || /^offline$/i.test(payment)) return fees;
  const fee = isMember ? rules.FloodLightMemberFees : rules.FloodLightNonMemberFees;
  // The club's fee is per slot. Summing it exactly makes three slots at 2.2 come to 6.6, without
  // the rounding error of plain addition.
  return exactSum(Array.from({ length: slotCount }, () => fee)).toNumber();
}
