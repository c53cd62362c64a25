import { inject, Injectable } from '@angular/core';
import type { CheckoutSession } from '../payment-requests.ts';
import { NestRequests, type NestResponse } from './nest-requests.ts';

/** What a member has, as the platform keeps it. */
export interface MemberBalance {
  readonly updatedBalance?: number | string;
  /** The moment of the last change, in UTC; none where nothing has changed yet. */
  readonly lastUpdatedOn?: string | null;
}

/** What has changed a wallet. */
export interface WalletTransaction {
  /** The moment, in UTC. */
  readonly UpdatedAt: string;
  /** 1 when money went out, 2 when it came in. */
  readonly transactionType: 1 | 2;
  /** For what or from where; "n/a" for nothing to say. */
  readonly source: string;
  readonly amount: number;
  /** What the wallet held then. */
  readonly availableBalance: number;
}

/** A package that a member buys to fill the wallet, sent as a form in this order. */
interface WalletTopupSessionRequest {
  readonly packageId: string;
  /** That of the card account. */
  readonly currency: string;
  readonly memberKey: string;
  readonly parentclubKey: string;
  readonly clubKey: string;
}

/** The wallet that members pay into and pay from: `/wallet/…` */
@Injectable({ providedIn: 'root' })
export class NestWallet {
  private readonly nest = inject(NestRequests);

  /** No data where there is no wallet to report. */
  balance(memberKey: string): Promise<NestResponse<MemberBalance | null>> {
    return this.nest.get(`/wallet/${memberKey}`);
  }

  /** In the order that members read, mostly the last one first. */
  transactions(memberKey: string): Promise<NestResponse<readonly WalletTransaction[] | null>> {
    return this.nest.get(`/wallet/transactions/${memberKey}`);
  }

  /** The platform knows what the package costs. */
  topUpCheckout(request: WalletTopupSessionRequest): Promise<CheckoutSession> {
    return this.nest.submitForm('/wallet/paymentsession', request);
  }
}
