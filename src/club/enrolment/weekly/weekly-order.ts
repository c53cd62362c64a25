import type {
  WeeklyDatePaid,
  WeeklyDiscountEntry,
  WeeklyPaymentRequest,
} from '../../../services/web/payment-requests.ts';
import type { Person } from '../../member/person-record.ts';
import { paymentMail, type Receipt } from '../../payment/payment-mail.ts';
import type { CheckoutItem } from '../checkout/checkout-items.ts';
import type { SelectedPlace } from '../checkout/selected-place.ts';

/**
 * The dates of a session that are booked and paid for, and who takes part. One page passes it to
 * the next.
 */
export type WeeklyBooking = Pick<
  WeeklyPaymentRequest,
  | 'description'
  | 'sessionkey'
  | 'cochKey'
  | 'memberKey'
  | 'activityKey'
  | 'setupKey'
  | 'WeeklySessions'
> & {
  /** The venue of the person who takes part, if it can be another one than the payer's. */
  readonly memberClubKey?: string;
};

/** A payment for dates of a weekly session, by any method. */
export interface WeeklyOrder {
  readonly booking: WeeklyBooking;
  readonly parentClubKey: string;
  readonly clubKey: string;
  readonly discounts: readonly WeeklyDiscountEntry[];
  readonly receipt: Pick<
    Receipt,
    'method' | 'subtotal' | 'discount' | 'charges' | 'total' | 'lines'
  >;
  /** The amount to charge, if the service needs another format than the receipt. */
  readonly amount?: string;
}

/** The signed-in member, who also pays for the family. */
interface WeeklyPayer {
  readonly record?: Person;
  readonly parentClubKey: string;
  readonly clubKey: string;
  /** "GBP" */
  readonly currency: string;
}

export function weeklyPaymentRequest(
  { booking, parentClubKey, clubKey, discounts, receipt, amount = receipt.total }: WeeklyOrder,
  payer: WeeklyPayer,
): WeeklyPaymentRequest {
  const { sessionkey, description, cochKey, memberKey, activityKey, setupKey } = booking;
  const { memberClubKey = payer.clubKey } = booking;
  return {
    sessionkey,
    amount,
    description,
    currency: payer.currency,
    source: 'tok_visa',
    parentclubKey: parentClubKey,
    clubKey,
    cochKey,
    memberKey,
    memberClubKey,
    discount: discounts,
    activityKey,
    setupKey,
    WeeklySessions: booking.WeeklySessions,
    EmailObj: paymentMail(payer.record, {
      ...receipt,
      parentClubKey: payer.parentClubKey,
      reference: '', // the platform sets it
    }),
  };
}

/** The booking for the dates of the payment selection page. */
export function bookingOf(
  items: readonly CheckoutItem[],
  place: SelectedPlace,
  setupKey: string,
): WeeklyBooking {
  const dates = items.flatMap((item) => (item.PaymentOption === 102 ? item : []));
  const names = dates.map(({ IndividualSession = '' }) => IndividualSession);
  return {
    description: `${place.SessionName ?? ''}-WeeklySession:${dates[0]?.UserName ?? ''}-${names.join(',')}`,
    sessionkey: place.sessionkey || (place.$key ?? ''),
    cochKey: place.CoachKey ?? '',
    memberKey: place.key ?? '',
    memberClubKey: dates[0]?.MemberClubKey,
    activityKey: dates[0]?.ActivityKey ?? '',
    setupKey,
    WeeklySessions: dates.map((date): WeeklyDatePaid => ({
      SessionKey: date.WeeklySessionKey,
      Amount: `${date.SessionFee ?? ''}`,
      SessionName: date.IndividualSession ?? '',
    })),
  };
}
