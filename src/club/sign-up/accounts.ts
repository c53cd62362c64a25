import { inject, Injectable } from '@angular/core';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { RecordWriter } from '../../services/cloud/record-writer.ts';
import { loginsPath } from '../member/account/login-record.ts';
import { Logins } from '../member/account/logins.ts';
import { personPath } from '../member/person-record.ts';
import { type AccountKeys, newAccount, type NewAccount, type Newcomer } from './new-account.ts';

/** Opens accounts: a person's record, and the login that leads to it. */
@Injectable({ providedIn: 'root' })
export class Accounts {
  private readonly firebase = inject(FirebaseService);
  private readonly logins = inject(Logins);
  private readonly writer = inject(RecordWriter);

  /** Of the account that is being opened: a second try writes to the same places. */
  private keys?: AccountKeys;

  /** Whether somebody signs in with the address already. Rejects when the club can't be asked. */
  async isTaken(address: string, parentClubKey: string): Promise<boolean> {
    return (await this.logins.findByEmail(parentClubKey, address)).length > 0;
  }

  /** No value when the database refused, which the newcomer has been told. */
  async open(newcomer: Newcomer, parentClubKey: string): Promise<NewAccount | undefined> {
    this.keys ??= {
      member: this.firebase.newKey(),
      login: this.firebase.newKey(),
      userInfo: this.firebase.newKey(),
    };
    const account = newAccount(newcomer, parentClubKey, this.keys, Date.now());
    const isOpen = await this.writer.save([
      { path: personPath(account.person), fields: account.personRecord },
      { path: `${loginsPath(parentClubKey)}/${this.keys.login}`, fields: account.login },
    ]);
    if (!isOpen) return undefined;
    this.keys = undefined;
    return account;
  }
}
