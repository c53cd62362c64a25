import { inject, Injectable } from '@angular/core';
import type { CheckoutSession } from '../payment-requests.ts';
import { NestRequests, type NestResponse } from './nest-requests.ts';

interface MembershipVenue {
  readonly clubKey: string;
  readonly parentClubKey: string;
}

export interface MembershipInfo<Membership> {
  /** Memberships by the member's key, with the current one first. */
  readonly memberShipDetailsForMember?: Readonly<Record<string, readonly Membership[]>> | null;
  /** Members who share a membership, by the number of their group. */
  readonly primaryMemberShipDetails?: Readonly<
    Record<string, readonly { readonly memberKey: string; readonly membershipAssignKey: string }[]>
  > | null;
}

/** One membership of one member. Sent with the parameters in this order. */
interface AssignedMembershipQuery {
  readonly membershipAssignedKey: string;
  readonly memberKey: string;
  readonly clubKey: string;
  readonly parentClubKey: string;
}

export interface MonthlyMembershipAmounts {
  /** To pay now: the first month and all fees that are charged once. */
  readonly amountToBePaidDirectly?: number | string;
  readonly adminFees?: number | string;
  /** Later months, in the service's spelling. */
  readonly futureMOnth?: readonly { readonly Amount?: number | string }[];
}

/**
 * A month in which a membership can start. All its fields are sent back with the member's choice.
 */
export interface StartMonth {
  /** "Mar 2027" */
  readonly label?: string;
  readonly monthWithYear?: string;
}

/** Assigns a monthly membership to members. Sent as JSON. */
export interface MonthlyAssignmentObj {
  readonly parentClubKey: string;
  readonly clubKey: string;
  readonly memberKeys: readonly string[];
  readonly membershipSetupKey: string;
  /** If undefined, the platform chooses the month. */
  readonly startMonth?: StartMonth & { readonly isSelect: true };
  readonly email: string;
  readonly paymentOptionKey: string;
}

/**
 * Asks for a venue's discounts on a type of membership. They depend on the payment option. Sent
 * with the parameters in this order, and with the service's spelling of the first.
 */
interface MembershipDiscountQuery {
  readonly paymentOptiuonType: string;
  readonly setupKey: string;
  readonly clubKey: string;
  readonly parentClubKey: string;
}

export interface MembershipDiscount {
  readonly name: string;
  readonly value: number | string;
}

/** Starts a card payment for memberships. Sent as a form, with the fields in this order. */
export interface MembershipCheckoutRequest {
  /** A fee that is charged once. `amount` includes it. */
  readonly extraCharge: number | string;
  readonly amount: number | string;
  readonly description: string;
  readonly currency: string;
  /** Required by the service, although there is no card yet. */
  readonly source: '';
  readonly parentclubKey: string;
  readonly clubKey: string;
  readonly activityKey: string;
  readonly setupKey: string;
  /** The memberships to buy, as the pages pass them on. */
  readonly memberShipInfo: readonly object[];
}

/** Subscribes to a membership, which the card then pays for every month. Sent as JSON. */
export interface MembershipSubscriptionRequest {
  /** Always 0, because the platform knows the price. */
  readonly amount: 0;
  readonly description: string;
  readonly currency: string;
  /** A token from the card service. */
  readonly source: string;
  readonly parentclubKey: string;
  readonly clubKey: string;
  readonly activityKey: string;
  readonly setupKey: string;
  readonly memberKeys: readonly string[];
  readonly membershipSetupKey: string;
  /** In the same order as `memberKeys`. */
  readonly membershipAssignedKeys: readonly string[];
}

/** Memberships of the venues: `/membership/…` */
@Injectable({ providedIn: 'root' })
export class NestMembership {
  private readonly nest = inject(NestRequests);

  info<Membership>(
    memberKeys: readonly string[],
    { clubKey, parentClubKey }: MembershipVenue,
  ): Promise<NestResponse<MembershipInfo<Membership> | null> | null> {
    const query = { memberKeys: memberKeys.join(), clubKey, parentClubKey };
    return this.nest.get('/membership/membershipinfo', query);
  }

  /**
   * Payment methods for an activity's memberships. "_blank" for memberships without an activity.
   */
  gateways<Method>(
    activityCode: string,
    { clubKey, parentClubKey }: MembershipVenue,
  ): Promise<NestResponse<readonly Method[] | null> | null> {
    return this.nest.get('/membership/paymentgateway', { activityCode, clubKey, parentClubKey });
  }

  /** Check `data`, not `status`: the status doesn't say whether there is a result. */
  monthlyAmounts(
    membership: AssignedMembershipQuery,
  ): Promise<NestResponse<MonthlyMembershipAmounts | null> | null> {
    return this.nest.get('/membership/paymentamountinformation', { ...membership });
  }

  /** Check `data`, not `status`, as for `monthlyAmounts`. */
  startMonths({
    parentClubKey,
    clubKey,
  }: MembershipVenue): Promise<NestResponse<readonly StartMonth[] | null> | null> {
    return this.nest.get('/membership/monthlymembershipmonths', { parentClubKey, clubKey });
  }

  assignMonthly(assignment: MonthlyAssignmentObj): Promise<NestResponse | null> {
    return this.nest.post('/membership/assignmonthlymembership', assignment);
  }

  /** Check `data`, not `status`, as for `monthlyAmounts`. */
  discounts(
    query: MembershipDiscountQuery,
  ): Promise<NestResponse<readonly MembershipDiscount[] | null> | null> {
    return this.nest.get('/membership/discount', { ...query });
  }

  checkout(request: MembershipCheckoutRequest): Promise<CheckoutSession> {
    return this.nest.submitForm('/membership/createPaymentSession', request);
  }

  subscribe(request: MembershipSubscriptionRequest): Promise<NestResponse> {
    return this.nest.post('/membership/subscribemonthlymembership', request);
  }
}
