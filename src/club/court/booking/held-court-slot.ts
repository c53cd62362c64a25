import type {
  CourtSlot,
  FloodlightCost,
  GuestCost,
} from '../../../services/web/nest/court-requests.ts';
import type { Amount } from '../../money/money.ts';
import { isSameTime } from '../slot-times.ts';

/** A slot that the member holds on a court, as it goes from the grid to its payment. */
export interface HeldCourtSlot extends CourtSlot {
  readonly courtKey: string;
  readonly courtName: string;
  /** Of the member's hold. */
  readonly BlockedKey: string;
  readonly IsBooked?: boolean;
  /** What the lights and the guests of this slot cost. */
  readonly floodlight?: Amount;
  readonly guest?: Amount;
}

/** The slots with their own part of the fees. */
export function withFees(
  slots: readonly HeldCourtSlot[],
  floodlight: FloodlightCost['slot'],
  guests: GuestCost['slot'],
): HeldCourtSlot[] {
  return slots.map((slot) => ({
    ...slot,
    floodlight: shareOf(slot, floodlight)?.floodlightfees,
    guest: shareOf(slot, guests)?.guestprice,
  }));
}

function shareOf<Share extends NonNullable<FloodlightCost['slot'] | GuestCost['slot']>[number]>(
  slot: HeldCourtSlot,
  shares: readonly Share[] = [],
): Share | undefined {
  return shares.findLast((one) => one.CourtKey === slot.courtKey && isSameTime(one, slot));
}
