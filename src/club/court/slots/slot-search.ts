/*
 * Translates between the app's booking types and the platform's slot service. `slotQuery` turns a
 * search into request parameters, and `slotsFromResponse` turns the reply into booking details and
 * slots by court, with prices as the member is charged. The functions keep no state.
 */
import { addDays, type CalendarDay } from '../../../services/calendar/calendar-day.ts';
import { dateText } from '../../../services/calendar/date-text.ts';
import { asRecords } from '../../../services/cloud/parse-record.ts';
import type {
  CourtSlot,
  CourtSlotQuery,
  CourtSlotResponse,
} from '../../../services/web/nest/court-requests.ts';
import type { PersonKeys } from '../../member/person-record.ts';
import type { ActivityKeys } from '../../payment/method/payment-setup.ts';
import type { BookingSetup } from '../booking-setup.ts';
import { dayKey } from '../day-key.ts';
import { chargedPrice } from './slot-prices.ts';

/** Which slots to request from the platform's service, and for whom. */
export interface SlotSearch {
  readonly activity: ActivityKeys;
  readonly day: CalendarDay;
  readonly isMember: boolean;
  /**
   * Sent to the service as `courtKey`.
   */
  readonly group: string;
  readonly member: PersonKeys;
}

/**
 * The range ends one second before the next midnight. Adding a calendar day instead of 24 hours
 * keeps that right when the clocks change. `isMember` joins the flag and the member's key in one
 * text, such as "true sam".
 */
export function slotQuery({ activity, day, isMember, group, member }: SlotSearch): CourtSlotQuery {
  return {
    date: day,
    activityKey: activity.ActivityKey,
    clubKey: activity.ClubKey,
    parentKey: activity.ParentClubKey,
    courtKey: group,
    isMember: `${isMember} ${member.memberKey}`,
    day: dateText(day, 'ddd')!,
    startDate: `${dayKey(day, 'midnight')}`,
    endDate: `${dayKey(addDays(day, 1), 'midnight') - 1000}`,
  };
}

/** `data` is text if the club hasn't set up booking for this activity. */
export function slotsFromResponse({ data }: CourtSlotResponse<BookingSetup>) {
  // Empty text also ends here. Other text leaves both fields below undefined.
  if (!data) throw new Error('The slots came without data');
  const { bookingDetails, allCourtSlots } = typeof data === 'string' ? {} : data;
  // A court without `slots` keeps its entry, with `slots` undefined.
  const courts = Object.entries(asRecords<{ slots?: readonly CourtSlot[] }>(allCourtSlots)).map(
    ([court, { slots }]) => [court, { slots: slots?.map(withPrice) }] as const,
  );
  return { bookingDetails, allCourtSlots: Object.fromEntries(courts) };
}

/**
 * Returns a copy. A price of "8.50" stays that text, since `chargedPrice` only replaces prices
 * that aren't above zero.
 */
function withPrice(slot: CourtSlot): CourtSlot {
  return { ...slot, Price: chargedPrice(slot.Price) };
}

/** The parameters of requests for a member's booked minutes. */
export function memberAt(activity: ActivityKeys, { memberKey }: Pick<PersonKeys, 'memberKey'>) {
  // The parent club goes by `parentClubKey` here, but by `parentKey` in `slotQuery`.
  return {
    memberKey,
    clubKey: activity.ClubKey,
    parentClubKey: activity.ParentClubKey,
    activityKey: activity.ActivityKey,
  };
}
