import { inject, Injectable } from '@angular/core';
import type { CheckoutSession } from '../payment-requests.ts';
import { NestRequests, type NestResponse } from './nest-requests.ts';

/** A member's balance of money or loyalty points. */
export interface MemberBalance {
  readonly updatedBalance?: number | string;
  /** Date and time of the last change in UTC. Missing if there was none. */
  readonly lastUpdatedOn?: string | null;
}

export interface WalletTransaction {
  /** Date and time in UTC. */
  readonly UpdatedAt: string;
  /** 1 for money spent, 2 for money added. */
  readonly transactionType: 1 | 2;
  /** What the money was for, or where it came from. "n/a" if unknown. */
  readonly source: string;
  readonly amount: number;
  /** The balance after this transaction. */
  readonly availableBalance: number;
}

/** Starts a card payment to top up a wallet. Sent as a form, with the fields in this order. */
interface WalletTopupSessionRequest {
  readonly packageId: string;
  /** The card account's currency. */
  readonly currency: string;
  readonly memberKey: string;
  readonly parentclubKey: string;
  readonly clubKey: string;
}

/** Members' wallets: `/wallet/…` */
@Injectable({ providedIn: 'root' })
export class NestWallet {
  private readonly nest = inject(NestRequests);

  /** `data` is null if the member has no wallet. */
  balance(memberKey: string): Promise<NestResponse<MemberBalance | null>> {
    return this.nest.get(`/wallet/${memberKey}`);
  }

  /** In the order to show, usually latest first. */
  transactions(memberKey: string): Promise<NestResponse<readonly WalletTransaction[] | null>> {
    return this.nest.get(`/wallet/transactions/${memberKey}`);
  }

  /** The platform looks up the package's price. */
  topUpCheckout(request: WalletTopupSessionRequest): Promise<CheckoutSession> {
    return this.nest.submitForm('/wallet/paymentsession', request);
  }
}
