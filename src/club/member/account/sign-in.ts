import { inject, Injectable } from '@angular/core';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { retryOnRevisit } from '../../../services/cloud/retry-on-revisit.ts';
import { CommonService } from '../../../services/common-service.ts';
import type { Check } from '../../../services/forms/checks.ts';
import { sent, stopped, type SubmitResult } from '../../../services/forms/form.ts';
import { SharedServices } from '../../../services/settings/shared-services.ts';
import { ClubCurrency } from '../../parent-club/currency.ts';
import { DeviceTokens } from '../device-tokens.ts';
import { type PersonKeys, personPath } from '../person-record.ts';
import { personKind, SignedInMember } from '../signed-in-member.ts';
import { validateEmail } from './email-address.ts';
import type { StoredUser, User } from './login-record.ts';
import { Logins } from './logins.ts';

/** The email address has no spaces around it. The password is exactly as typed. */
export interface Credentials {
  readonly email: string;
  readonly password: string;
}

/** These run before any request to the club. */
export function signInChecks({ email, password }: Credentials): Check<keyof Credentials>[] {
  return [
    ['email', 'Please enter email id', () => email],
    ['email', 'Please enter correct email id', () => validateEmail(email)],
    ['password', 'Please enter password', () => password],
  ];
}

/** Signs members in by checking their login record. There is no session on a server. */
@Injectable({ providedIn: 'root' })
export class SignIn {
  private readonly logins = inject(Logins);
  private readonly firebase = inject(FirebaseService);
  private readonly member = inject(SignedInMember);
  private readonly deviceTokens = inject(DeviceTokens);
  private readonly currency = inject(ClubCurrency);
  private readonly common = inject(CommonService);
  private readonly settings = inject(SharedServices);

  /**
   * Rejects if the logins can't be read. Some refusals have no reason for the member to see. They
   * return "not sent".
   */
  async signIn(entered: Credentials): Promise<SubmitResult<keyof Credentials>> {
    const parentClubKey = this.settings.getParentclubKey();
    const [login] = await this.logins.findByEmail(parentClubKey, entered.email);
    if (!login) return { kind: 'error', field: 'email', message: 'Invalid credentials' };

    const UserInfo = this.common.convertFbObjectToArray(login.UserInfo);
    const [own] = UserInfo;
    if (own?.ParentClubKey !== parentClubKey) return stopped;
    if (login.Password !== entered.password) {
      return {
        kind: 'error',
        field: 'password',
        message: 'You have entered wrong userid/password',
      };
    }
    if (!canSignIn(login)) return stopped;

    const person: PersonKeys = {
      kind: personKind(login),
      parentClubKey,
      clubKey: own.ClubKey,
      memberKey: own.MemberKey,
    };
    await this.completeSignIn({ ...login, UserInfo }, person, entered.email);
    return sent;
  }

  /** Waits only for the member's own record, because the next pages need it. */
  private async completeSignIn(user: StoredUser, person: PersonKeys, email: string): Promise<void> {
    if (this.settings.getPlatform()) this.common.saveDeviceDetsforNotify(person.memberKey);
    this.currency.saveToPhone(person.parentClubKey).pipe(retryOnRevisit()).subscribe();
    void this.registerPhone(person, email);

    const IsEnable =
      person.kind === 'member'
        ? await this.firebase.getPropValue<boolean>(`${personPath(person)}/IsEnable`)
        : null;
    await this.member.remember({ ...user, IsEnable });
  }

  private async registerPhone(person: PersonKeys, email: string): Promise<void> {
    try {
      const deviceToken = await this.deviceTokens.addThisPhone(person);
      if (!deviceToken) return;
      const platform = this.settings.getPlatform();
      await this.common.registerToken({
        platformType: platform === 'android' ? 'ANDROID' : platform === 'ios' ? 'IOS' : '',
        deviceToken,
        deviceDetails: email,
        memberKey: person.memberKey,
        memberType: 'member',
        parentclubKey: person.parentClubKey,
        appName: 'member',
      });
    } catch (failure) {
      console.error("Couldn't register this phone for push notifications", failure);
    }
  }
}

function canSignIn({ MemberStatus }: Pick<User, 'MemberStatus'>): boolean {
  return MemberStatus === undefined || `${MemberStatus}` === '1';
}
