import { inject, Injectable } from '@angular/core';
import { NestRequests, type NestResponse } from './nest-requests.ts';
import type { MemberBalance } from './nest-wallet.ts';

export interface LoyaltyTransaction {
  /** Date and time in UTC. */
  readonly UpdatedAt: string;
  /** 1 for points spent, 2 for points earned. */
  readonly TransactionType: 1 | 2;
  /** The reason. See `pointTypeText`. */
  readonly typeCode: number;
  /** The family member who earned or spent the points. Can be empty. */
  readonly for_whom_member_name: string;
  /** In points. */
  readonly actualAmount: number;
}

/**
 * Converts all of a member's points into money in the wallet. The service expects these misspelt
 * names.
 */
export interface LoyaltyConversionRequest {
  readonly loyaltyDetails: {
    readonly TotalPoints: number;
    readonly BonusPoints: 0;
    readonly BonusType: '';
    /** The value of the points in money: "2.50". */
    readonly ActualAmount: string;
    readonly TypeCode: 110;
    readonly TypeName: 'LoyaltyConversion';
    readonly MemberKeys: string;
    readonly Comments: 'Loyalty Conversion to Cash';
    readonly PaymentTrainsactionID: '';
    readonly Refference: '';
    readonly PrimaryMemberKey: string;
    readonly ParentClubKey: string;
    readonly ClubKey: string;
    /** "2027-03-05T09:30:00.000Z" */
    readonly TransactionDate: string;
    readonly TransationStatus: '';
    readonly Transactionby: '';
  };
  readonly currency: string;
}

/** Loyalty points: `/loyalty/…` */
@Injectable({ providedIn: 'root' })
export class NestLoyalty {
  private readonly nest = inject(NestRequests);

  balance(memberKey: string): Promise<NestResponse<MemberBalance | null>> {
    return this.nest.get(`/loyalty/${memberKey}`);
  }

  /** In the order to show, usually latest first. */
  transactions(memberKey: string): Promise<NestResponse<readonly LoyaltyTransaction[] | null>> {
    return this.nest.get(`/loyalty/transactions/${memberKey}`);
  }

  convertToCash(request: LoyaltyConversionRequest): Promise<NestResponse> {
    return this.nest.submitForm('/loyalty/convertpointtocash', request);
  }
}
