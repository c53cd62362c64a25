import type { BookedPlace } from '../place/booked-place.ts';
import { paymentKind } from '../session/session-record.ts';
import type { EnrolmentRow } from './enrolment-rows.ts';

/** What a member can do with a place. */
interface PlaceOptions {
  readonly canPay: boolean;
  /** Whether the club lets its members change what is to be paid. */
  readonly canAmend: boolean;
  readonly canLeave: boolean;
}

/** Of a place that was given up. */
const noOptions: PlaceOptions = { canPay: false, canAmend: false, canLeave: false };

/** The options of a place in a session; the months of a monthly one are paid one by one. */
export function sessionPlaceActions(place: EnrolmentRow, hasSubscription: boolean): PlaceOptions {
  const kind = paymentKind(place);
  if (place.IsActive === false) return noOptions;
  const isDue = place.AmountPayStatus === 'Due';
  const canPay = kind !== 'monthly' && (isDue || place.ShowPaymentButton === true);
  return {
    canPay,
    canAmend: canPay && kind !== 'weekly' && place.IsAllMembertoEditAmendsFees !== false,
    canLeave: isDue || (kind === 'monthly' && !hasSubscription),
  };
}

/** Unlike other sessions, a school session must allow its members to amend. */
export function schoolPlaceActions(place: BookedPlace): PlaceOptions {
  if (place.IsActive === false) return noOptions;
  const canPay = place.AmountPayStatus === 'Due' && paymentKind(place) !== 'monthly';
  return {
    canPay,
    canAmend: canPay && place.IsAllMembertoEditAmendsFees === true,
    canLeave: canPay,
  };
}
