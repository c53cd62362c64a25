import { type CalendarDay, today } from '../../../services/calendar/calendar-day.ts';
import type { WithKey } from '../../../services/cloud/database.ts';
import { safeFlatMap } from '../../../services/lists/safe-flat-map.ts';
import type { SignedInPerson } from '../../member/signed-in-member.ts';
import { moneyText, sumOf } from '../../money/money.ts';
import {
  isPaidOrPending,
  type PaymentFields,
  type PayStatus,
} from '../../payment/amounts/payment-fields.ts';
import type { FamilyMemberWithPlaces, PlaceOwner } from '../../place/family-places.ts';
import { placesOf } from '../../place/places-of.ts';
import { paymentKind } from '../../session/session-record.ts';
import type { Venue } from '../../venue/venue.ts';
import type { MemberSession } from '../enrolment-record.ts';
import {
  dueInstallments,
  enrolmentRow,
  type EnrolmentRow,
  isCancelled,
  paymentParts,
  withVenueName,
} from '../enrolment-rows.ts';
import { hasSeveralPayments, latestPaid } from '../receipt/paid-part.ts';
import { isPayableDate, placeToPay, type PlaceToPay, withTappedChosen } from './place-to-pay.ts';

/** A place in a session as it is stored with the person, and whose it is. */
export type OwnedPlace = MemberSession & PlaceOwner;

/**
 * The family's places, by the state of their payment. The member's own come first, then each
 * child's.
 */
interface PaymentLists {
  readonly paid: readonly OwnedPlace[];
  /** Due, or paid but not yet verified by the club. */
  readonly pending: readonly OwnedPlace[];
}

export function paymentLists(family: readonly FamilyMemberWithPlaces[]): PaymentLists {
  const places = safeFlatMap(placesOf<MemberSession>(family, 'Session'), withCombinedPayment);
  // A child's paid place stays in the list after the child has left the session.
  const isKept = ({ IsActive, key }: OwnedPlace) => IsActive === true || key !== family[0]?.key;
  return {
    paid: places.filter((place) => place.AmountPayStatus === 'Paid' && isKept(place)),
    pending: places.filter(
      (place) =>
        place.IsActive === true &&
        (place.AmountPayStatus === 'Due' || place.AmountPayStatus === 'Pending Verification') &&
        !isCancelled(place),
    ),
  };
}

/** Adds up the payments of a place that is paid in parts, as if there were only one. */
export function withCombinedPayment(place: OwnedPlace): OwnedPlace {
  return paymentKind(place) === 'weekly' ? withDates(place) : withParts(place);
}

/**
 * A place that is paid in installments or months has no payment of its own. It is due while one of
 * them is due, and paid once they are all paid. Its amounts are their totals.
 */
function withParts(place: OwnedPlace): OwnedPlace {
  const due = dueInstallments(place);
  if (due.length) return withAmountDue(place, due);
  const all = paymentParts(place);
  return all.length && all.every(isPaidOrPending) ? withAmountPaid(place, all) : place;
}

/**
 * The amount due for a weekly place only covers the dates that can be paid. It leaves out those that
 * the member has removed or the club has cancelled.
 */
function withDates(place: OwnedPlace): OwnedPlace {
  const paid = paymentParts(place).filter(isPaidOrPending);
  if (isPaidOrPending(place)) return withAmountPaid(place, paid);
  const due = enrolmentRow(place, today()).WeeklySession?.filter(isPayableDate);
  if (due?.length) return withAmountDue(place, due);
  return paid.length ? withAmountPaid(place, paid) : { ...place, AmountPayStatus: undefined };
}

/** The total of the paid parts. While the club still has to verify some, the total of those. */
function withAmountPaid(place: OwnedPlace, paid: readonly PaymentFields[]): OwnedPlace {
  if (isPaidOrPending(place) && !hasSeveralPayments(paid)) return place;
  const pending = paid.filter(({ AmountPayStatus }) => AmountPayStatus === 'Pending Verification');
  const counted = pending.length ? pending : paid;
  const { AmountPayStatus, TransactionDate } = latestPaid(counted);
  const total = moneyText(sumOf(counted.map(({ AmountPaid }) => AmountPaid)));
  return {
    ...place,
    AmountPayStatus,
    TransactionDate,
    AmountPaid: total,
    TotalFeesAmount: total,
  };
}

function withAmountDue(place: OwnedPlace, due: readonly PaymentFields[]): OwnedPlace {
  const total = moneyText(sumOf(due.map(({ AmountDue }) => AmountDue)));
  return { ...place, AmountPayStatus: 'Due', AmountDue: total, TotalFeesAmount: total };
}

/**
 * How a pending place is listed. "Scheduled" means that a card subscription will pay for it. The
 * member only pays for a place that is "Due".
 */
export function pendingState(place: MemberSession): PayStatus | 'Scheduled' | undefined {
  const isCharged = paymentKind(place) === 'monthly' && Number(place.IsSubScribed) === 1;
  return isCharged && place.AmountPayStatus === 'Due' ? 'Scheduled' : place.AmountPayStatus;
}

/** The inputs of the payment selection page. */
export interface CheckoutInputs extends PlaceToPay {
  readonly sessionType?: 'monthly';
}

/**
 * Selects the tapped place, and offers what else the family owes for its activity, at any venue,
 * with the same kind of payment. For a monthly or weekly place, only its own months or dates are
 * offered.
 */
export function checkoutInputsFor(
  { key, $key }: OwnedPlace,
  family: readonly FamilyMemberWithPlaces[],
  venues: readonly WithKey<Venue>[],
  member: SignedInPerson,
  today: CalendarDay,
): CheckoutInputs | undefined {
  const places = placesOf<MemberSession>(family, 'Session')
    .filter(({ IsActive }) => IsActive === true)
    .map((place) => withVenueName(enrolmentRow(place, today), venues));
  const tapped = places.find((place) => place.key === key && place.$key === $key);
  return tapped && checkoutInputsAmong(tapped, places, member);
}

/** Like `checkoutInputsFor`, for places whose rows are known. */
export function checkoutInputsAmong(
  tapped: EnrolmentRow,
  places: readonly EnrolmentRow[],
  member: SignedInPerson,
): CheckoutInputs | undefined {
  const date = tapped.WeeklySession?.find(isPayableDate);
  const payment = placeToPay(tapped, date, places, member, 'activity');
  if (!payment) return undefined;
  const isMonthly = paymentKind(tapped) === 'monthly';
  return { ...withTappedChosen(payment), sessionType: isMonthly ? 'monthly' : undefined };
}
