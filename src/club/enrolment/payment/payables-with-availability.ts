import { today } from '../../../services/calendar/calendar-day.ts';
import {
  closed,
  type ExpectedPrice,
  type NotPayable,
  type NotPayableReason,
} from '../../payment/check/payable.ts';
import { isFull } from '../../session/capacity.ts';
import { isOffered } from '../../session/catalogue.ts';
import { sessionFee } from '../../session/session-fee.ts';
import { type Session, sessionPath } from '../../session/session-record.ts';
import { isBooked } from '../../session/weekly/date-bookings.ts';
import { offeredDates, type UnavailableReason } from '../../session/weekly/session-dates.ts';
import type { CheckoutItem } from '../checkout/checkout-items.ts';
import type { TermPaymentRow } from '../checkout/payment-rows.ts';
import { currentDatePrice } from './current-date-price.ts';
import { newPlaceReason, type SessionPayable } from './session-payables.ts';
import { enrolmentKeysOf } from './session-payment-request.ts';

const CANCELLED = closed('has been cancelled');
const GONE = closed('is no longer available');
const FULL = closed('is now full');

const reasons: Readonly<Partial<Record<UnavailableReason, NotPayable>>> = {
  cancelled: CANCELLED,
  over: closed('has finished'),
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
    price: offerPrice(item),
  }));
  const places = payables.map((payable) => {
    const { item } = payable;
    return item.PaymentOption === 100
      ? { ...payable, notPayableReason: newPlaceReason(item) }
      : payable;
  });
  return [...places, ...offers];
}

/** If the person already has the place or the date, its own record has the price. */
function offerPrice(item: CheckoutItem): ExpectedPrice {
  const shown = item.PaymentOption === 102 ? item.SessionFee : item.Fee;
  const current = (session: Session) => {
    if (hasPlace(session, item)) return shown;
    return item.PaymentOption === 102
      ? currentDatePrice(session, item)
      : sessionFee(session, item as TermPaymentRow);
  };
  return { shown, current };
}

/**
 * Whether the item pays for a place or a date that the person already has. Its own record then says
 * whether it's still booked.
 */
function hasPlace(session: Session | undefined, item: CheckoutItem): boolean {
  const place = session?.Member?.[item.MemberKey];
  return item.PaymentOption === 102
    ? item.PaymentFrom === 'enroll' || isBooked(place, item.WeeklySessionKey)
    : place?.IsActive === true;
}

function notOfferedReason(item: CheckoutItem): NotPayableReason<Session> {
  return (_, session) => {
    const date =
      session && item.PaymentOption === 102
        ? offeredDates(session, item.MemberKey, new Date()).find(
            ({ Key }) => Key === item.WeeklySessionKey,
          )
        : undefined;
    if (date?.unavailableReason === 'cancelled') return CANCELLED;
    if (hasPlace(session, item)) return undefined;
    if (!session || !isOffered(session, today())) return GONE;
    if (item.PaymentOption !== 102) return isFull(session) ? FULL : undefined;
    return date ? date.unavailableReason && reasons[date.unavailableReason] : GONE;
  };
}
