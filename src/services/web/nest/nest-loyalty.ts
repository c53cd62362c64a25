import { inject, Injectable } from '@angular/core';
import { NestRequests, type NestResponse } from './nest-requests.ts';
import type { MemberBalance } from './nest-wallet.ts';

/** What has changed a member's points. */
export interface LoyaltyTransaction {
  /** The moment, in UTC. */
  readonly UpdatedAt: string;
  /** 1 when points were spent, 2 when they were earned. */
  readonly TransactionType: 1 | 2;
  /** What it was about: see `pointTypeText`. */
  readonly typeCode: number;
  /** Whom of the family it was about; may be empty. */
  readonly for_whom_member_name: string;
  /** How many points. */
  readonly actualAmount: number;
}

/** Turns all of a member's points into money in the wallet. Some names are spelled so. */
export interface LoyaltyConversionRequest {
  readonly loyaltyDetails: {
    readonly TotalPoints: number;
    readonly BonusPoints: 0;
    readonly BonusType: '';
    /** What the points are worth: "2.50". */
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

/** The loyalty points: `/loyalty/…` */
@Injectable({ providedIn: 'root' })
export class NestLoyalty {
  private readonly nest = inject(NestRequests);

  /** The points that a member has. */
  balance(memberKey: string): Promise<NestResponse<MemberBalance | null>> {
    return this.nest.get(`/loyalty/${memberKey}`);
  }

  /** In the order that members read, mostly the last one first. */
  transactions(memberKey: string): Promise<NestResponse<readonly LoyaltyTransaction[] | null>> {
    return this.nest.get(`/loyalty/transactions/${memberKey}`);
  }

  convertToCash(request: LoyaltyConversionRequest): Promise<NestResponse> {
    return this.nest.submitForm('/loyalty/convertpointtocash', request);
  }
}
