import type { MembershipCheckoutRequest } from '../../../services/web/nest/nest-membership.ts';
import { fullName } from '../../member/full-name.ts';
import type { Person } from '../../member/person-record.ts';
import type { Amount } from '../../money/money.ts';
import { gatewayCurrency } from '../../payment/method/payment-setup.ts';
import type { VenueKeys } from '../membership-record.ts';
import { type BasketRow, totalWithFee } from './basket.ts';
import type { MembershipGateway } from './membership-gateway.ts';

/** What the basket hands to the payment. */
export interface PricedBasket {
  readonly rows: readonly BasketRow[];
  /** After the discounts, without the fee. */
  readonly toPay: Amount;
}

/** The fee that is paid once, with the first membership of a basket. */
export function basketFee([first]: readonly BasketRow[]): number | string {
  return first?.AdminFees ?? 0;
}

/** No request where the method doesn't say in which currency it takes money. */
export function membershipCheckoutRequest(
  { rows, toPay }: PricedBasket,
  gateway: MembershipGateway,
  payer: Person | undefined,
  venue: VenueKeys,
): MembershipCheckoutRequest | undefined {
  const currency = gatewayCurrency(gateway);
  if (!currency) return undefined;
  const extraCharge = basketFee(rows);
  return {
    extraCharge,
    amount: totalWithFee(toPay, extraCharge),
    description: `Membership Payment for ${fullName(payer)}`,
    currency,
    source: '',
    parentclubKey: venue.parentClubKey,
    clubKey: venue.clubKey,
    activityKey: gateway.ActivityKey ?? '',
    setupKey: gateway.SetupKey ?? '',
    memberShipInfo: rows,
  };
}
