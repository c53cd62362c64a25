import { dateText } from '../../../services/calendar/date-text.ts';
import type { NestCourtbooking } from '../../../services/web/nest/nest-courtbooking.ts';
import { exactSum } from '../../money/money.ts';
import type { BookingRules } from '../booking-setup.ts';
import type { Court } from '../court-record.ts';
import type { FeeSources } from './booking-fees.ts';
import type { SlotToBook } from './held-slots.ts';

/** Who books slots that were made on the phone, by which rules. */
interface HeldSlotBooking {
  readonly parentClubKey: string;
  readonly isMember: boolean;
  readonly rules: Partial<BookingRules> | undefined;
}

/** What is asked about slots that were made on the phone. All are of one court or table. */
export function heldSlotFees(
  nest: Pick<NestCourtbooking, 'floodlightTotal' | 'guestTotal'>,
  slots: readonly SlotToBook[],
  booking: HeldSlotBooking,
): FeeSources {
  const court = slots[0]?.court;
  const place = {
    ClubKey: court?.ClubKey ?? '',
    ActivityKey: court?.ActivityKey ?? '',
    ParentClubKey: booking.parentClubKey,
  };
  const timesOf = ({ slot: { EndHour, EndMin, StartHour, StartMin } }: SlotToBook) => ({
    ...{ EndHour, EndMin, StartHour, StartMin },
  });
  return {
    slotPrices: slots.map(({ slot }) => slot.Price),
    floodlight: async () => {
      const floodlightdata = slots.map((one) => ({
        ...timesOf(one),
        Date: one.day,
        CourtKey: one.court.$key,
      }));
      const IsMember = booking.isMember;
      const answer = await nest.floodlightTotal({ ...place, IsMember, floodlightdata });
      const fees = floodlightFees(answer.data?.floodLightFees, court, slots.length, booking);
      return { ...answer, data: answer.data && { floodLightFees: fees } };
    },
    guests: (NoofGuest) => {
      const Guestdata = slots.map((one) => ({
        ...timesOf(one),
        Day: dateText(one.day, 'ddd') ?? '',
      }));
      return nest.guestTotal({ ...place, NoofGuest, Guestdata });
    },
  };
}

/** Where the platform knows no price for the lights, the club's own rules have one. */
export function floodlightFees(
  answered: unknown,
  court: Pick<Court, 'FloodLight'> | undefined,
  slots: number,
  { rules, isMember }: Pick<HeldSlotBooking, 'rules' | 'isMember'>,
): number {
  const fees = Number(answered) || 0;
  const payment = rules?.PaymentOptionForFloodLight;
  if (fees || court?.FloodLight !== 'Yes' || !payment || /^offline$/i.test(payment)) return fees;
  const fee = isMember ? rules.FloodLightMemberFees : rules.FloodLightNonMemberFees;
  return exactSum(Array.from({ length: slots }, () => fee));
}
