import { inject, Injectable } from '@angular/core';
import {
  combineLatest,
  concatMap,
  defer,
  delay,
  EMPTY,
  type Observable,
  of,
  switchMap,
} from 'rxjs';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { asRecords } from '../../../services/cloud/parse-record.ts';
import { recordsWithKeys } from '../../../services/lists/keyed-records.ts';
import { Family } from '../family.ts';
import { type Person, personPath } from '../person-record.ts';
import { SignedInMember } from '../signed-in-member.ts';
import { loginsPath, type StoredUser, type User, type UserInfo } from './login-record.ts';

/**
 * Milliseconds to wait before a missing record counts as deleted. If the club moves an account, it
 * may remove the old record just before it changes the login.
 */
const TIME_TO_MOVE = 3000;

/**
 * Follows what the club changes in the signed-in member's account. It can make someone a member, or
 * move a parent who only used camps to a venue. Without this, the phone would keep what was true at
 * the sign-in.
 */
@Injectable({ providedIn: 'root' })
export class AccountUpdates {
  private readonly family = inject(Family);
  private readonly firebase = inject(FirebaseService);
  private readonly member = inject(SignedInMember);

  /**
   * Keeps `SignedInMember` current. Emits "deleted" once the person's record is gone, unless the
   * login names another one. If either record can't be read, nothing changes.
   */
  follow(): Observable<'active' | 'deleted'> {
    return defer(() => {
      const [user, person] = [this.member.user(), this.member.person()];
      if (!user || !person) return EMPTY;
      const path = personPath(person);
      return combineLatest([
        this.firebase.live<User>(`${loginsPath(person.parentClubKey)}/${user.$key}`),
        this.family.person(person),
      ]).pipe(
        concatMap(async ([login, record]) => {
          await this.store(login, record);
          const now = this.member.person();
          return !record && now && personPath(now) === path ? 'deleted' : 'active';
        }),
        switchMap((state) => of(state).pipe(delay(state === 'deleted' ? TIME_TO_MOVE : 0))),
      );
    });
  }

  private async store(login: User | null, record: Person | null): Promise<void> {
    const [user, person] = [this.member.user(), this.member.person()];
    if (!user || !person) return;
    const UserInfo = recordsWithKeys(asRecords<UserInfo>(login?.UserInfo));
    // The sign-in refuses other logins.
    const isValid = UserInfo[0]?.ParentClubKey === person.parentClubKey;
    await this.member.update({
      ...(login && isValid ? ({ ...login, $key: user.$key, UserInfo } satisfies StoredUser) : user),
      IsEnable: person.kind === 'member' ? (record?.IsEnable ?? null) : null,
    });
  }
}
