import { type CalendarDay, today } from '../../../services/calendar/calendar-day.ts';
import type { WithKey } from '../../../services/cloud/database.ts';
import { safeFlatMap } from '../../../services/lists/safe-flat-map.ts';
import type { SignedInPerson } from '../../member/signed-in-member.ts';
import { totalText } from '../../money/money.ts';
import { type Dues, isPaidOrPending, type PayStatus } from '../../payment/dues/dues.ts';
import type { FamilyMemberWithPlaces, PlaceOwner } from '../../place/family-places.ts';
import { placesOf } from '../../place/places-of.ts';
import { paymentKind } from '../../session/session-record.ts';
import type { Venue } from '../../venue/venue.ts';
import type { MemberSession } from '../enrolment-record.ts';
import {
  atVenue,
  dueInstallments,
  enrolmentRow,
  type EnrolmentRow,
  isCancelled,
  paymentParts,
} from '../enrolment-rows.ts';
import { latestPaid } from '../receipt/paid-part.ts';
import { isPayableDate, placeToPay, type PlaceToPay, withTappedChosen } from './place-to-pay.ts';

/** A place in a session as the person's own record has it, and whose it is. */
export type OwnedPlace = MemberSession & PlaceOwner;

/** The family's places in sessions by how they stand: the member's own, then each child's. */
interface PaymentLists {
  readonly paid: readonly OwnedPlace[];
  /** Due, or with a payment that the club has still to check. */
  readonly pending: readonly OwnedPlace[];
}

export function paymentLists(family: readonly FamilyMemberWithPlaces[]): PaymentLists {
  const places = safeFlatMap(placesOf<MemberSession>(family, 'Session'), withCombinedPayment);
  // What was paid for a child stays listed after the child has left the session.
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

/** A place that is paid bit by bit, with all that can be paid of it as if that were one payment. */
export function withCombinedPayment(place: OwnedPlace): OwnedPlace {
  return paymentKind(place) === 'weekly' ? withDates(place) : withParts(place);
}

/**
 * A place whose installments or months are paid one by one has no payment of its own. It is due while
 * one of them is, and paid when all of them are; its amounts are what these add up to.
 */
function withParts(place: OwnedPlace): OwnedPlace {
  const due = dueInstallments(place);
  if (due.length) return owing(place, due);
  const all = paymentParts(place);
  if (isPaidOrPending(place) || !all.length || !all.every(isPaidOrPending)) return place;
  const waiting = all.filter(({ AmountPayStatus }) => AmountPayStatus === 'Pending Verification');
  if (waiting.length) {
    const TotalFeesAmount = totalText(waiting.map(({ AmountPaid }) => AmountPaid));
    return { ...place, AmountPayStatus: 'Pending Verification', TotalFeesAmount };
  }
  const AmountPaid = totalText(all.map((installment) => installment.AmountPaid));
  const { TransactionDate } = latestPaid(all);
  return { ...place, AmountPayStatus: 'Paid', AmountPaid, TransactionDate };
}

/**
 * A weekly place owes what can be paid of it: no date that was given up, or that the club has cancelled.
 * Once nothing can be, it stands as its last payment does.
 */
function withDates(place: OwnedPlace): OwnedPlace {
  if (isPaidOrPending(place)) return place;
  const { WeeklySession: dates = [] } = enrolmentRow(place, today());
  const due = dates.filter(isPayableDate);
  if (due.length) return owing(place, due);
  const paid = dates.filter(isPaidOrPending);
  if (!paid.length) return { ...place, AmountPayStatus: undefined };
  const waiting = paid.filter(({ AmountPayStatus }) => AmountPayStatus === 'Pending Verification');
  const { AmountPayStatus, TransactionDate, TransactionNo } = latestPaid(
    waiting.length ? waiting : paid,
  );
  const together = paid.filter((date) => date.TransactionNo === TransactionNo);
  const AmountPaid = totalText(together.map((date) => date.AmountPaid));
  const payment = { AmountPayStatus, AmountPaid, TransactionDate, TransactionNo };
  return { ...place, ...payment, TotalFeesAmount: AmountPaid };
}

function owing(place: OwnedPlace, due: readonly Dues[]): OwnedPlace {
  const owed = totalText(due.map(({ AmountDue }) => AmountDue));
  return { ...place, AmountPayStatus: 'Due', AmountDue: owed, TotalFeesAmount: owed };
}

/** How a pending place stands. Only a due one is for the member to pay. */
export function pendingState(place: MemberSession): PayStatus | 'Scheduled' | undefined {
  const isCharged = paymentKind(place) === 'monthly' && Number(place.IsSubScribed) === 1;
  return isCharged && place.AmountPayStatus === 'Due' ? 'Scheduled' : place.AmountPayStatus;
}

/** What the payment selection takes. */
export interface CheckoutInputs extends PlaceToPay {
  readonly sessionType?: 'monthly';
}

/**
 * A listed place with all that the family owes for its activity, at whichever of the venues, and that
 * is paid in the same way. Of a monthly or weekly place that is what is due of itself.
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
    .map((place) => atVenue(enrolmentRow(place, today), venues));
  const tapped = places.find((place) => place.key === key && place.$key === $key);
  return tapped && checkoutInputsAmong(tapped, places, member);
}

/** The same among places that are listed already. */
export function checkoutInputsAmong(
  tapped: EnrolmentRow,
  places: readonly EnrolmentRow[],
  member: SignedInPerson,
): CheckoutInputs | undefined {
  const date = tapped.WeeklySession?.find(isPayableDate);
  const payment = placeToPay(tapped, date, places, member, 'activity');
  if (!payment) return undefined;
  const isMonthly = paymentKind(tapped) === 'monthly';
  return { ...withTappedChosen(payment), ...(isMonthly && { sessionType: 'monthly' }) };
}
