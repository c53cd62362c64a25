import { inject, Injectable } from '@angular/core';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { WriteOutcome } from '../../services/cloud/write-outcome.ts';
import { loginsPath } from '../member/login-record.ts';
import { Logins } from '../member/logins.ts';
import { memberRoot, personPath } from '../member/person-record.ts';
import type { MemberAddresses } from './member-addresses.ts';
import { newAccount, type AccountKeys, type NewAccount, type Newcomer } from './new-account.ts';

/** Opens accounts: a person's record, and the login that leads to it. */
@Injectable({ providedIn: 'root' })
export class Accounts {
  private readonly firebase = inject(FirebaseService);
  private readonly logins = inject(Logins);
  private readonly outcome = inject(WriteOutcome);

  /** An account whose login was refused. Its person's record may stand already. */
  private unfinished?: { readonly keys: AccountKeys; readonly personPath: string };

  /**
   * Whether somebody else has the address: a login, or one of the given members. Rejects when the
   * club can't be asked.
   */
  async isTaken(
    address: string,
    parentClubKey: string,
    memberAddresses: Promise<MemberAddresses>,
  ): Promise<boolean> {
    const logins = await this.logins.withAddress(parentClubKey, address);
    if (logins.length) return true;
    return [...(await memberAddresses)].some(
      ([member, known]) =>
        known === address.toLowerCase() && member !== this.unfinished?.keys.member,
    );
  }

  /** No value when the database refused, which the newcomer has been told. */
  async open(newcomer: Newcomer, parentClubKey: string): Promise<NewAccount | undefined> {
    const earlier = this.unfinished;
    const keys = earlier?.keys ?? {
      member: this.firebase.newKey(),
      login: this.firebase.newKey(),
      userInfo: this.firebase.newKey(),
    };
    const account = newAccount(newcomer, parentClubKey, keys, Date.now());
    const { person, personRecord, login } = account;
    this.unfinished = { keys, personPath: personPath(person) };

    // The login comes last: there is never one that leads nowhere.
    const isOpen =
      (await this.outcome.accepted(() => [
        ...(earlier && earlier.personPath !== personPath(person)
          ? [this.firebase.deleteFromFb(earlier.personPath)]
          : []),
        this.firebase.update(keys.member, memberRoot(person), personRecord),
      ])) &&
      (await this.outcome.accepted(() => [
        this.firebase.update(keys.login, loginsPath(parentClubKey), login),
      ]));
    if (!isOpen) return undefined;
    this.unfinished = undefined;
    return account;
  }
}
