import { calendarDay } from '../../../services/calendar/calendar-day.ts';
import type { WithKey } from '../../../services/cloud/database.ts';
import type { CourtPaymentRequest } from '../../../services/web/nest/court-requests.ts';
import type { MailedSlot } from '../booking/court-mail.ts';
import type { HeldCourtSlot } from '../booking/held-court-slot.ts';
import type { HeldSlotsWithDays } from '../booking/held-slots.ts';
import type { Court } from '../court-record.ts';
import type { PayableSlot } from './slots-to-pay.ts';

/**
 * The slots of a booking, as pages pass them to the bank transfer page: from the grid of all
 * courts, or from the page of one court or table.
 */
export type SlotsForTransfer = readonly HeldCourtSlot[] | HeldSlotsWithDays;

/**
 * The times and days come from the request. Only the courts' names depend on the form of `booked`.
 */
export function slotsPaidByTransfer(
  request: CourtPaymentRequest,
  booked: SlotsForTransfer,
  shown: WithKey<Court> | undefined,
): (MailedSlot & Pick<PayableSlot, 'court'>)[] {
  const names = isList(booked)
    ? booked.map(({ courtName }) => courtName)
    : [...booked.values()].map(({ CourtInfo }) => CourtInfo?.CourtName);
  return request.slots.map((slot, index) => ({
    StartHour: slot.StartHour,
    StartMin: slot.StartMin,
    EndHour: slot.endHour,
    EndMin: slot.endMin,
    Price: slot.Price,
    day: calendarDay(Number(slot.date)) ?? '',
    court: {
      $key: slot.courtKey,
      CourtName: names[index] ?? request.CourtName,
      ClubName: request.VanueName,
      ClubKey: request.clubKey,
      ActivityName: shown?.ActivityName,
      ActivityKey: request.activityKey,
      ParentClubkey: request.parentClubKey,
    },
  }));
}

function isList(booked: SlotsForTransfer): booked is readonly HeldCourtSlot[] {
  return Array.isArray(booked);
}
