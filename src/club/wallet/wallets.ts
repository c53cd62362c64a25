import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { asRecords, asText, parseRecord } from '../../services/cloud/parse-record.ts';
import { NestWallet, type WalletTransaction } from '../../services/web/nest/nest-wallet.ts';
import type { PersonKeys } from '../member/person-record.ts';
import { moneyText } from '../money/money.ts';
import { type CashWallet, cashWalletPath } from './cash-wallet.ts';

export interface WalletBalance {
  /** "12.50" */
  readonly amount: string;
  /** When the balance last changed, in UTC. */
  readonly updatedOn?: string;
}

/** The club's wallet settings, and the wallets of its members. */
@Injectable({ providedIn: 'root' })
export class Wallets {
  private readonly firebase = inject(FirebaseService);
  private readonly nest = inject(NestWallet);

  /** Null if the club has no wallet. */
  setup({ parentClubKey }: Pick<PersonKeys, 'parentClubKey'>): Observable<CashWallet | null> {
    return this.firebase
      .live<CashWallet>(cashWalletPath(parentClubKey))
      .pipe(map((wallet) => wallet && parseWallet(wallet)));
  }

  /** Undefined if there is no wallet. */
  async balance({ memberKey }: PersonKeys): Promise<WalletBalance | undefined> {
    const { data } = await this.nest.balance(memberKey);
    if (!data) return undefined;
    return {
      amount: moneyText(data.updatedBalance) ?? '0.00',
      updatedOn: asText(data.lastUpdatedOn),
    };
  }

  /** Undefined if the platform returns no history. */
  async history({ memberKey }: PersonKeys): Promise<readonly WalletTransaction[] | undefined> {
    return (await this.nest.transactions(memberKey)).data ?? undefined;
  }
}

function parseWallet(wallet: CashWallet): CashWallet {
  return parseRecord(wallet, { Module: asRecords, Packages: asRecords, StripeConnect: asRecords });
}
