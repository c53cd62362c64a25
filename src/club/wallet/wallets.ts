import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { asRecords, asText, parseRecord } from '../../services/cloud/parse-record.ts';
import { NestWallet, type WalletTransaction } from '../../services/web/nest/nest-wallet.ts';
import type { PersonKeys } from '../member/person-record.ts';
import { moneyText } from '../money/money.ts';
import { type CashWallet, cashWalletPath } from './cash-wallet.ts';

/** What a member can spend. */
export interface WalletBalance {
  /** "12.50" */
  readonly amount: string;
  /** The moment of the last change, in UTC. */
  readonly updatedOn?: string;
}

/** The wallet of the club, and what its members have in theirs. */
@Injectable({ providedIn: 'root' })
export class Wallets {
  private readonly firebase = inject(FirebaseService);
  private readonly nest = inject(NestWallet);

  /** None where the club has no wallet. */
  setup({ parentClubKey }: Pick<PersonKeys, 'parentClubKey'>): Observable<CashWallet | null> {
    return this.firebase
      .live<CashWallet>(cashWalletPath(parentClubKey))
      .pipe(map((wallet) => wallet && readWallet(wallet)));
  }

  /**
   * Nothing can be spent where the platform could not be asked; no value where it knows of no
   * wallet.
   */
  async balance({ memberKey }: PersonKeys): Promise<WalletBalance | undefined> {
    try {
      const { data } = await this.nest.balance(memberKey);
      if (!data) return undefined;
      return {
        amount: moneyText(data.updatedBalance) ?? '0.00',
        updatedOn: asText(data.lastUpdatedOn),
      };
    } catch (failure) {
      console.error('The balance of the wallet is not known', failure);
      return { amount: '0.00' };
    }
  }

  /** What has changed the wallet; no value where the platform does not know. */
  async history({ memberKey }: PersonKeys): Promise<readonly WalletTransaction[] | undefined> {
    return (await this.nest.transactions(memberKey)).data ?? undefined;
  }
}

function readWallet(wallet: CashWallet): CashWallet {
  return parseRecord(wallet, { Module: asRecords, Packages: asRecords, StripeConnect: asRecords });
}
