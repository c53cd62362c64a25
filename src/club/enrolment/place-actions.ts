import type { BookedPlace } from '../place/booked-place.ts';
import { paymentKind } from '../session/session-record.ts';
import type { EnrolmentRow } from './enrolment-rows.ts';

interface PlaceActions {
  readonly canPay: boolean;
  /** Whether the member can change the amount to pay. */
  readonly canAmend: boolean;
  readonly canLeave: boolean;
}

/** For a cancelled place. */
const noActions: PlaceActions = { canPay: false, canAmend: false, canLeave: false };

/** `canPay` is false for a monthly place, because its months are paid one by one. */
export function sessionPlaceActions(place: EnrolmentRow, hasSubscription: boolean): PlaceActions {
  const kind = paymentKind(place);
  if (place.IsActive === false) return noActions;
  const isDue = place.AmountPayStatus === 'Due';
  const canPay = kind !== 'monthly' && (isDue || place.ShowPaymentButton === true);
  return {
    canPay,
    canAmend: canPay && kind !== 'weekly' && place.IsAllMembertoEditAmendsFees !== false,
    canLeave: isDue || (kind === 'monthly' && !hasSubscription),
  };
}

/** For a school session, the club has to allow amendments. Other sessions allow them by default. */
export function schoolPlaceActions(place: BookedPlace): PlaceActions {
  if (place.IsActive === false) return noActions;
  const canPay = place.AmountPayStatus === 'Due' && paymentKind(place) !== 'monthly';
  return {
    canPay,
    canAmend: canPay && place.IsAllMembertoEditAmendsFees === true,
    canLeave: canPay,
  };
}
