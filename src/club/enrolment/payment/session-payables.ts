import { daysBetween, today } from '../../../services/calendar/calendar-day.ts';
import { withDetail } from '../../../services/texts/joined-texts.ts';
import type { PersonKind } from '../../member/person-record.ts';
import {
  alreadyPaidReason,
  closed,
  type ExpectedPrice,
  notDueReason,
  type NotPayableReason,
  type Payable,
} from '../../payment/check/payable.ts';
import { countPaidParts, placeSince } from '../../place/place-snapshot.ts';
import { paidBySubscriptionReason } from '../../session/paid-by-subscription.ts';
import type { PlaceInSession } from '../../session/session-record.ts';
import { isBooked } from '../../session/weekly/date-bookings.ts';
import { isDateCancelled } from '../attendance.ts';
import {
  type CheckoutItem,
  chosenInstallments,
  fullAmountDue,
  type SelectedInstallment,
  withInstallments,
} from '../checkout/checkout-items.ts';
import type { TermPaymentRow, WeeklyPaymentRow } from '../checkout/payment-rows.ts';
import { enrolmentPaths, type MemberSession } from '../enrolment-record.ts';
import { enrolmentKeysOf } from './session-payment-request.ts';

/** One thing that an item pays for: a place, or one of its months, dates or installments. */
export interface SessionPayable extends Payable {
  readonly item: CheckoutItem;
  readonly installment?: SelectedInstallment;
}

interface SessionPayment {
  /** Whether the payment also books the places. */
  readonly isPayNow?: boolean;
  /** The signed-in member's. School and camp members can book weekly dates too. */
  readonly memberKind: PersonKind | undefined;
}

/** Everything that the selected items pay for. */
export function sessionPayables(
  items: readonly CheckoutItem[],
  payment: SessionPayment,
): readonly SessionPayable[] {
  return items.filter(({ IsSelected }) => IsSelected).flatMap((item) => payablesOf(item, payment));
}

function payablesOf(
  item: CheckoutItem,
  { isPayNow, memberKind }: SessionPayment,
): readonly SessionPayable[] {
  const { SessionName, MemberName } = item;
  const { member: path } = enrolmentPaths({ ...enrolmentKeysOf(item), memberKind });
  const payable = (price: Payable['price'], what?: string, part?: string) => {
    const course = [SessionName, what].filter(Boolean).join(', ');
    const name = withDetail(course, MemberName);
    return { item, path, part, name, notPayableReason: notDueReason, price };
  };
  switch (item.PaymentOption) {
    case 101:
      return [
        {
          ...payable(
            { shown: item.Fee },
            item.MonthlySessionKey,
            `MonthlySession/${item.MonthlySessionKey}`,
          ),
          notPayableReason: monthNotPayableReason,
        },
      ];
    case 102:
      return [
        {
          ...payable(
            bookedDatePrice(item),
            item.IndividualSession,
            `WeeklySession/${item.WeeklySessionKey}`,
          ),
          notPayableReason: dateReason(item),
        },
      ];
    case 104:
      return chosenInstallments(item).map((installment) => ({
        ...payable(
          item.ApplyFullSessionAmount
            ? wholeInstallmentPrice(item)
            : { shown: fullAmountDue(installment) },
          installment.InstallmentName,
          `Installment/${installment.Key}`,
        ),
        installment,
      }));
    default:
      if (!isPayNow) return [payable(termPrice(item))];
      // The session has the price, not a place that the person may have had before.
      return [{ ...payable('none'), notPayableReason: newPlacePaidReason(item) }];
  }
}

function termPrice({ Fee }: CheckoutItem): ExpectedPrice {
  return { shown: Fee, current: (place?: MemberSession) => place?.SessionFee };
}

function wholeInstallmentPrice({ Fee }: CheckoutItem): ExpectedPrice {
  return { shown: Fee, current: (place?: MemberSession) => place?.FullInstallmentAmount };
}

/** The session has the price of a date that isn't booked yet. */
function bookedDatePrice({ SessionFee, WeeklySessionKey }: WeeklyPaymentRow): ExpectedPrice {
  return {
    shown: SessionFee,
    current: (place?: PlaceInSession) =>
      isBooked(place, WeeklySessionKey)
        ? place?.WeeklySession?.[WeeklySessionKey]?.AmountDue
        : SessionFee,
  };
}

/** Members who book a date now don't have it yet. */
function dateReason(item: WeeklyPaymentRow): NotPayableReason<MemberSession> {
  const findReason = item.PaymentFrom === 'paynow' ? alreadyPaidReason : notDueReason;
  return (date, place, payable) =>
    findReason(date, place, payable) ??
    (isDateCancelled(place, item.WeeklySessionKey) ? closed('has been cancelled') : undefined);
}

const monthNotPayableReason: NotPayableReason<MemberSession> = (month, place, payable) =>
  paidBySubscriptionReason(place) ?? notDueReason(month, place, payable);

/**
 * For a place that is booked by its payment. If the member has paid and then cancelled it on another
 * phone, the earlier payment counts once they enrol again.
 */
export function newPlaceReason({ StartDate }: TermPaymentRow): NotPayableReason<MemberSession> {
  return (_, anyPlace) => {
    const place = placeInTerm(StartDate, anyPlace);
    if (place?.IsActive === true) return closed('is already booked');
    return countPaidParts(place) > 0
      ? {
          kind: 'paid',
          text: 'has already been paid. Please enrol again, and your earlier payment will count',
        }
      : undefined;
  };
}

/** Shows whether the payment for a new place has arrived. */
function newPlacePaidReason({ StartDate }: TermPaymentRow): NotPayableReason<MemberSession> {
  return (_, place) => alreadyPaidReason(placeInTerm(StartDate, place) ?? undefined);
}

/** Null if the place is for an earlier term, because some clubs reuse a session's record. */
function placeInTerm(StartDate: string | undefined, place: MemberSession | undefined) {
  if (!place || hasEnded(place)) return null;
  return placeSince(StartDate, { session: null, coach: null, member: place }).member;
}

function hasEnded({ EndDate }: MemberSession): boolean {
  return daysBetween(EndDate ?? '', today()) > 0;
}

/** Removes what can't be paid. If only some installments remain, they cost their own prices. */
export function itemsWithout(
  items: readonly CheckoutItem[],
  notPayable: readonly SessionPayable[],
): readonly CheckoutItem[] {
  return items.flatMap((item) => {
    const ofItem = notPayable.filter((payable) => payable.item === item);
    if (!ofItem.length) return [item];
    if (item.PaymentOption !== 104) return [];
    const Installment = item.Installment.map((installment) =>
      ofItem.some((payable) => payable.installment === installment)
        ? { ...installment, AmountPayStatus: 'Paid' as const }
        : installment,
    );
    return [withInstallments({ ...item, Installment }, ({ IsSelected }) => IsSelected === true)];
  });
}
