import type {
  CourtSlot,
  FloodlightCost,
  GuestCost,
} from '../../../services/web/nest/court-requests.ts';
import type { Amount } from '../../money/money.ts';
import { isSameTime } from '../slot-times.ts';

/** A slot that the member holds, as passed from the grid of courts to the payment. */
export interface HeldCourtSlot extends CourtSlot {
  readonly courtKey: string;
  readonly courtName: string;
  /** The key of the member's hold. */
  readonly BlockedKey: string;
  readonly IsBooked?: boolean;
  /** The floodlight and guest fees of this slot. */
  readonly floodlight?: Amount;
  readonly guest?: Amount;
}

/** Adds each slot's share of the fees. */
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
