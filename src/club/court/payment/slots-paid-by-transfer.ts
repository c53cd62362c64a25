import { calendarDay } from '../../../services/calendar/calendar-day.ts';
import type { WithKey } from '../../../services/cloud/database.ts';
import type { CourtPaymentRequest } from '../../../services/web/nest/court-requests.ts';
import type { MailedSlot } from '../booking/court-mail.ts';
import type { HeldCourtSlot } from '../booking/held-court-slot.ts';
import type { HeldSlotsWithDays } from '../booking/held-slots.ts';
import type { Court } from '../court-record.ts';
import { dayKeyTime } from '../day-key.ts';
import type { HeldSlotToCheck } from '../slots/hold-renewal.ts';

/**
 * The slots of a booking, as pages pass them to the bank transfer page: from the grid of all
 * courts, or from the page of one court or table.
 */
export type SlotsForTransfer = readonly HeldCourtSlot[] | HeldSlotsWithDays;

/**
 * The times and days come from the request. Only the courts' names and the paths of the holds
 * depend on the form of `booked`.
 */
export function slotsPaidByTransfer(
  request: CourtPaymentRequest,
  booked: SlotsForTransfer,
  shown: WithKey<Court> | undefined,
): (MailedSlot & HeldSlotToCheck)[] {
  const held = isList(booked)
    ? booked.map(({ courtName }) => ({ courtName, holdKey: undefined }))
    : [...booked.values()].map(({ CourtInfo, CreatedDate }) => ({
        courtName: CourtInfo?.CourtName,
        holdKey: CreatedDate,
      }));
  return request.slots.map((slot, index) => {
    const { courtName = request.CourtName, holdKey } = held[index] ?? {};
    const day = calendarDay(Number(slot.date)) ?? '';
    const times = {
      StartHour: slot.StartHour,
      StartMin: slot.StartMin,
      EndHour: slot.endHour,
      EndMin: slot.endMin,
    };
    return {
      ...times,
      Price: slot.Price,
      slot: { ...times, BlockedKey: slot.blockedKey },
      day,
      holdTime: holdKey === undefined ? 'noon' : dayKeyTime(day, holdKey),
      court: {
        $key: slot.courtKey,
        CourtName: courtName,
        ClubName: request.VanueName,
        ClubKey: request.clubKey,
        ActivityName: shown?.ActivityName,
        ActivityKey: request.activityKey,
        ParentClubkey: request.parentClubKey,
      },
    };
  });
}

function isList(booked: SlotsForTransfer): booked is readonly HeldCourtSlot[] {
  return Array.isArray(booked);
}
