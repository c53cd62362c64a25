import { withDetail } from '../../../services/texts/joined-texts.ts';
import type { PersonKeys } from '../../member/person-record.ts';
import {
  alreadyPaidReason,
  closed,
  notDueReason,
  type NotPayableReason,
  type Payable,
  type PaymentTarget,
} from '../../payment/check/payable.ts';
import { placeOwnerKeys } from '../../place/place-copies.ts';
import { dueSessions } from '../basket/camp-discounts.ts';
import type { CheckoutCamp } from '../basket/checkout-camp.ts';
import { discountedPrice } from '../basket/discount-lines.ts';
import type { CampDiscount } from '../camp-record.ts';
import { campPlacePaths, type MemberHolidayCamp } from '../member-camp.ts';

const HAS_CHANGED = closed('has changed');

/**
 * The unpaid sessions of a place. If another phone adds one while the card page is open, the place
 * stays unpaid, and only its sessions show that the payment has arrived.
 */
export function campPaymentTargets(place: CheckoutCamp, member: PersonKeys): PaymentTarget[] {
  const target = {
    path: campPlacePaths(place.$key, placeOwnerKeys(place, member)).member,
    name: withDetail(place.CampName, place.UserName),
    notPayableReason: sessionReason,
  };
  const sessions = dueSessions(place);
  return sessions.length
    ? sessions.map(({ Key }) => ({ ...target, part: `Session/${Key}` }))
    : [target];
}

/** For the check just before the payment, with the discounts that the place gets now. */
export function campPayables(
  place: CheckoutCamp,
  member: PersonKeys,
  discounts: readonly CampDiscount[],
): Payable[] {
  const notPayableReason: NotPayableReason<MemberHolidayCamp> = (session, record, target) =>
    sessionReason(session, record, target) ??
    (record && sessionKeys(record) === sessionKeys(place) ? undefined : HAS_CHANGED);
  const price = {
    shown: discountedPrice(place.AmountDue, place.Discounts),
    current: ({ AmountDue }: MemberHolidayCamp) => discountedPrice(AmountDue, discounts),
  };
  return campPaymentTargets(place, member).map((one) => ({ ...one, notPayableReason, price }));
}

const sessionReason: NotPayableReason<MemberHolidayCamp> = (session, place, target) =>
  notDueReason(place, place, target) ??
  alreadyPaidReason(session) ??
  (!session || session.IsActive === false ? HAS_CHANGED : undefined);

function sessionKeys(place: Pick<MemberHolidayCamp, 'Session'>): string {
  return dueSessions(place)
    .map(({ Key }) => Key)
    .sort()
    .join();
}
