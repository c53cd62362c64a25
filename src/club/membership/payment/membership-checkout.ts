import type { MembershipCheckoutRequest } from '../../../services/web/nest/nest-membership.ts';
import { fullName } from '../../member/full-name.ts';
import type { Person } from '../../member/person-record.ts';
import type { Amount } from '../../money/money.ts';
import { gatewayCurrency } from '../../payment/method/payment-setup.ts';
import { venueOf } from '../membership-record.ts';
import { type BasketRow, totalWithFee } from './basket.ts';
import type { MembershipGateway } from './membership-gateway.ts';

/** A basket with its discounts taken off. */
export interface PricedBasket {
  readonly rows: readonly BasketRow[];
  /** After the discounts, without the fee. */
  readonly toPay: Amount;
}

/** The admin fee is charged once, for the first membership in the basket. */
export function basketFee([first]: readonly BasketRow[]): number | string {
  return first?.AdminFees ?? 0;
}

/**
 * Goes to the venue that sells the memberships, which isn't always the signed-in member's. Undefined
 * if the payment method has no currency.
 */
export function membershipCheckoutRequest(
  { rows, toPay }: PricedBasket,
  gateway: MembershipGateway,
  payer: Person | undefined,
): MembershipCheckoutRequest | undefined {
  const currency = gatewayCurrency(gateway);
  if (!currency) return undefined;
  const extraCharge = basketFee(rows);
  const venue = venueOf(rows[0] ?? {});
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
