import { today } from '../../../services/calendar/calendar-day.ts';
import type { WhyClosed } from '../../payment/look/payable.ts';
import { isFull } from '../../session/capacity.ts';
import { isOffered } from '../../session/catalogue.ts';
import { type Session, sessionPath } from '../../session/session-record.ts';
import { isBooked } from '../../session/weekly/date-bookings.ts';
import { type Hindrance, offeredDates } from '../../session/weekly/session-dates.ts';
import type { SelectedDue } from '../dues/selected-dues.ts';
import type { SessionPayable } from './session-payables.ts';
import { enrolmentOf } from './session-payment-request.ts';

const GONE = 'is no longer offered';
const FULL = 'is full by now';

const reasons: Readonly<Partial<Record<Hindrance, string>>> = {
  cancelled: 'has been cancelled',
  over: 'is over by now',
  full: FULL,
};

/**
 * For places and dates that are given together with their payment: the look before it also finds
 * those that the session no longer has for anybody.
 */
export function payablesWithOffers(payables: readonly SessionPayable[]): readonly SessionPayable[] {
  const offers = payables.map(({ due, name }) => ({
    due,
    name,
    path: sessionPath(enrolmentOf(due)),
    whyClosed: whyNotOffered(due),
  }));
  return [...payables, ...offers];
}

/** What the person has by now is only paid, whatever the session still offers. */
function whyNotOffered(due: SelectedDue): WhyClosed<Session> {
  return (_, session) => {
    const place = session?.Member?.[due.MemberKey];
    const date = due.PaymentOption === 102 ? due.WeeklySessionKey : undefined;
    if (date === undefined ? place?.IsActive === true : isBooked(place, date)) return undefined;
    if (!session || !isOffered(session, today())) return GONE;
    if (date === undefined) return isFull(session) ? FULL : undefined;
    const offered = offeredDates(session, due.MemberKey, new Date()).find(
      ({ Key }) => Key === date,
    );
    return offered ? offered.hindrance && reasons[offered.hindrance] : GONE;
  };
}
