import { paymentKind } from '../session/session-record.ts';
import type { BookedPlace } from '../place/booked-place.ts';
import type { EnrolmentRow } from './enrolment-rows.ts';

/** What a member can do with a place. */
export interface PlaceOptions {
  readonly canPay: boolean;
  /** Whether the club lets its members change what is to be paid. */
  readonly canAmend: boolean;
  readonly canLeave: boolean;
}

/** The options of a place in a session; the months of a monthly one are paid one by one. */
export function sessionOptions(place: EnrolmentRow, hasSubscription: boolean): PlaceOptions {
  const kind = paymentKind(place);
  const isDue = place.AmountPayStatus === 'Due';
  const canPay = kind !== 'monthly' && (isDue || place.ShowPaymentButton === true);
  return {
    canPay,
    canAmend: canPay && kind !== 'weekly' && place.IsAllMembertoEditAmendsFees !== false,
    canLeave: isDue || (kind === 'monthly' && !hasSubscription),
  };
}

/** Unlike other sessions, a school session must allow its members to amend. */
export function schoolOptions(place: BookedPlace): PlaceOptions {
  const canPay = place.AmountPayStatus === 'Due' && paymentKind(place) !== 'monthly';
  return {
    canPay,
    canAmend: canPay && place.IsAllMembertoEditAmendsFees === true,
    canLeave: canPay,
  };
}
