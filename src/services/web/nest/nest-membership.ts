import { inject, Injectable } from '@angular/core';
import type { CheckoutSession } from '../payment-requests.ts';
import { NestRequests, type NestResponse } from './nest-requests.ts';

interface MembershipVenue {
  readonly clubKey: string;
  readonly parentClubKey: string;
}

/** What members hold, with the current one first, and who was given a membership together. */
export interface MembershipInfo<Membership> {
  readonly memberShipDetailsForMember?: Readonly<Record<string, readonly Membership[]>> | null;
  /** By the number that the memberships of a group share. */
  readonly primaryMemberShipDetails?: Readonly<
    Record<string, readonly { readonly memberKey: string; readonly membershipAssignKey: string }[]>
  > | null;
}

/** One membership of one member, in this order. */
interface AssignedMembershipQuery {
  readonly membershipAssignedKey: string;
  readonly memberKey: string;
  readonly clubKey: string;
  readonly parentClubKey: string;
}

/** What a monthly membership costs now and later. */
export interface MonthlyMembershipAmounts {
  /** The first month with everything that is paid only once. */
  readonly amountToBePaidDirectly?: number | string;
  readonly adminFees?: number | string;
  /** The months to come. The service spells it so. */
  readonly futureMOnth?: readonly { readonly Amount?: number | string }[];
}

/** A month in which a membership can begin. All that it holds goes back with the choice. */
export interface StartMonth {
  /** "Mar 2027" */
  readonly label?: string;
  readonly monthWithYear?: string;
}

/** Gives members a monthly membership, sent as JSON. */
interface MonthlyAssignmentObj {
  readonly parentClubKey: string;
  readonly clubKey: string;
  readonly memberKeys: readonly string[];
  readonly membershipSetupKey: string;
  /** Without it the platform decides. */
  readonly startMonth?: StartMonth & { readonly isSelect: true };
  readonly email: string;
  readonly paymentOptionKey: string;
}

/** What a venue takes off a type for a way to pay, in this order. The first name is spelled so. */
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

/** Memberships that are paid on the card page, sent as a form in this order. */
export interface MembershipCheckoutRequest {
  /** The fee that is paid once, which the amount contains. */
  readonly extraCharge: number | string;
  readonly amount: number | string;
  readonly description: string;
  readonly currency: string;
  /** The service expects the field, though no card is involved yet. */
  readonly source: '';
  readonly parentclubKey: string;
  readonly clubKey: string;
  readonly activityKey: string;
  readonly setupKey: string;
  /** The purchases as the pages hand them on. */
  readonly memberShipInfo: readonly object[];
}

/** A membership that a card pays month by month, sent as JSON in this order. */
export interface MembershipSubscriptionRequest {
  /** The platform knows what it costs. */
  readonly amount: 0;
  readonly description: string;
  readonly currency: string;
  /** A token of the card service. */
  readonly source: string;
  readonly parentclubKey: string;
  readonly clubKey: string;
  readonly activityKey: string;
  readonly setupKey: string;
  readonly memberKeys: readonly string[];
  readonly membershipSetupKey: string;
  /** In the order of the members. */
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
    const asked = { memberKeys: memberKeys.join(), clubKey, parentClubKey };
    return this.nest.get('/membership/membershipinfo', asked);
  }

  /** The methods that take memberships of an activity; "_blank" for those that belong to none. */
  gateways<Method>(
    activityCode: string,
    { clubKey, parentClubKey }: MembershipVenue,
  ): Promise<NestResponse<readonly Method[] | null> | null> {
    return this.nest.get('/membership/paymentgateway', { activityCode, clubKey, parentClubKey });
  }

  /** Only the data tells whether there is an answer, and not the status. */
  monthlyAmounts(
    membership: AssignedMembershipQuery,
  ): Promise<NestResponse<MonthlyMembershipAmounts | null> | null> {
    return this.nest.get('/membership/paymentamountinformation', { ...membership });
  }

  /** Only the data tells whether there is an answer, and not the status. */
  startMonths({
    parentClubKey,
    clubKey,
  }: MembershipVenue): Promise<NestResponse<readonly StartMonth[] | null> | null> {
    return this.nest.get('/membership/monthlymembershipmonths', { parentClubKey, clubKey });
  }

  assignMonthly(assignment: MonthlyAssignmentObj): Promise<NestResponse | null> {
    return this.nest.post('/membership/assignmonthlymembership', assignment);
  }

  /** Only the data tells whether there are any, and not the status. */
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
