import { inject, Injectable } from '@angular/core';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { RecordWriter } from '../../services/cloud/record-writer.ts';
import { loginsPath } from '../member/account/login-record.ts';
import { Logins } from '../member/account/logins.ts';
import { personPath } from '../member/person-record.ts';
import { type AccountKeys, newAccount, type NewAccount, type Newcomer } from './new-account.ts';

/** Opens accounts. An account is a person's record, and a login with the keys of that record. */
@Injectable({ providedIn: 'root' })
export class Accounts {
  private readonly firebase = inject(FirebaseService);
  private readonly logins = inject(Logins);
  private readonly writer = inject(RecordWriter);

  /** Kept until the account has been saved, so that a second try doesn't open another one. */
  private keys?: AccountKeys;

  /** True if the address already has a login. Rejects if the logins can't be read. */
  async isTaken(address: string, parentClubKey: string): Promise<boolean> {
    return (await this.logins.findByEmail(parentClubKey, address)).length > 0;
  }

  /** Undefined if the account couldn't be saved. A toast has said so. */
  async open(newcomer: Newcomer, parentClubKey: string): Promise<NewAccount | undefined> {
    this.keys ??= {
      member: this.firebase.newKey(),
      login: this.firebase.newKey(),
      userInfo: this.firebase.newKey(),
    };
    const account = newAccount(newcomer, parentClubKey, this.keys, Date.now());
    const isSaved = await this.writer.save([
      { path: personPath(account.person), fields: account.personRecord },
      { path: `${loginsPath(parentClubKey)}/${this.keys.login}`, fields: account.login },
    ]);
    if (!isSaved) return undefined;
    this.keys = undefined;
    return account;
  }
}
