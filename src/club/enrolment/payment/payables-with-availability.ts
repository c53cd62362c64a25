import { today } from '../../../services/calendar/calendar-day.ts';
import type { NotPayableReason } from '../../payment/check/payable.ts';
import { isFull } from '../../session/capacity.ts';
import { isOffered } from '../../session/catalogue.ts';
import { type Session, sessionPath } from '../../session/session-record.ts';
import { isBooked } from '../../session/weekly/date-bookings.ts';
import { offeredDates, type UnavailableReason } from '../../session/weekly/session-dates.ts';
import type { CheckoutItem } from '../checkout/checkout-items.ts';
import type { SessionPayable } from './session-payables.ts';
import { enrolmentKeysOf } from './session-payment-request.ts';

const GONE = 'is no longer available';
const FULL = 'is now full';

const reasons: Readonly<Partial<Record<UnavailableReason, string>>> = {
  cancelled: 'has been cancelled',
  over: 'has finished',
  full: FULL,
};

/**
 * For places and dates that are booked by their payment. The check then also finds those that are
 * full or no longer available.
 */
export function payablesWithAvailability(
  payables: readonly SessionPayable[],
): readonly SessionPayable[] {
  const offers = payables.map(({ item, name }) => ({
    item,
    name,
    path: sessionPath(enrolmentKeysOf(item)),
    notPayableReason: notOfferedReason(item),
  }));
  return [...payables, ...offers];
}

/** If the person already has the place or the date, only the payment matters. */
function notOfferedReason(item: CheckoutItem): NotPayableReason<Session> {
  return (_, session) => {
    const place = session?.Member?.[item.MemberKey];
    const date = item.PaymentOption === 102 ? item.WeeklySessionKey : undefined;
    if (date === undefined ? place?.IsActive === true : isBooked(place, date)) return undefined;
    if (!session || !isOffered(session, today())) return GONE;
    if (date === undefined) return isFull(session) ? FULL : undefined;
    const offered = offeredDates(session, item.MemberKey, new Date()).find(
      ({ Key }) => Key === date,
    );
    return offered ? offered.unavailableReason && reasons[offered.unavailableReason] : GONE;
  };
}
