import { inject, Injectable } from '@angular/core';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { retryOnRevisit } from '../../../services/cloud/retry-on-revisit.ts';
import { CommonService } from '../../../services/common-service.ts';
import type { Check, FormError } from '../../../services/forms/checks.ts';
import { SharedServices } from '../../../services/settings/shared-services.ts';
import { ClubCurrency } from '../../parent-club/currency.ts';
import { DeviceTokens } from '../device-tokens.ts';
import { type PersonKeys, personPath } from '../person-record.ts';
import { personKind, SignedInMember } from '../signed-in-member.ts';
import { validateEmail } from './email-address.ts';
import type { StoredUser, User } from './login-record.ts';
import { Logins } from './logins.ts';

/** What a member enters: the address without blanks around it, the password as typed. */
export interface Credentials {
  readonly email: string;
  readonly password: string;
}

/** A refusal without a fault is not explained to whoever tries. */
type SignInOutcome =
  | { readonly kind: 'signed in' }
  | { readonly kind: 'refused'; readonly fault?: FormError<keyof Credentials> };

const signedIn: SignInOutcome = { kind: 'signed in' };
const refused = (error?: FormError<keyof Credentials>): SignInOutcome => ({
  kind: 'refused',
  fault: error,
});

/** What must be there before the club need be asked. */
export function signInChecks({ email, password }: Credentials): Check<keyof Credentials>[] {
  return [
    ['email', 'Please enter email id', () => email],
    ['email', 'Please enter correct email id', () => validateEmail(email)],
    ['password', 'Please enter password', () => password],
  ];
}

/** Lets members in by their login record. Nothing but this phone knows that they are signed in. */
@Injectable({ providedIn: 'root' })
export class SignIn {
  private readonly logins = inject(Logins);
  private readonly firebase = inject(FirebaseService);
  private readonly member = inject(SignedInMember);
  private readonly deviceTokens = inject(DeviceTokens);
  private readonly currency = inject(ClubCurrency);
  private readonly common = inject(CommonService);
  private readonly settings = inject(SharedServices);

  /** Rejects when the club can't be asked. */
  async signIn(entered: Credentials): Promise<SignInOutcome> {
    const parentClubKey = this.settings.getParentclubKey();
    const [login] = await this.logins.findByEmail(parentClubKey, entered.email);
    if (!login) return refused({ field: 'email', message: 'Invalid credentials' });

    const UserInfo = this.common.convertFbObjectToArray(login.UserInfo);
    const [own] = UserInfo;
    if (own?.ParentClubKey !== parentClubKey) return refused();
    if (login.Password !== entered.password) {
      return refused({ field: 'password', message: 'You have entered wrong userid/password' });
    }
    if (!mayEnter(login)) return refused();

    const person: PersonKeys = {
      kind: personKind(login),
      parentClubKey,
      clubKey: own.ClubKey,
      memberKey: own.MemberKey,
    };
    await this.letIn({ ...login, UserInfo }, person, entered.email);
    return signedIn;
  }

  /** Only the member's own record is waited for, which the next pages read. */
  private async letIn(user: StoredUser, person: PersonKeys, email: string): Promise<void> {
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
      console.error('This phone was not registered for pushes', failure);
    }
  }
}

function mayEnter({ MemberStatus }: Pick<User, 'MemberStatus'>): boolean {
  return MemberStatus === undefined || `${MemberStatus}` === '1';
}
