import { computed, inject, Injectable, signal } from '@angular/core';
import { PhoneStorage } from '../../phone/storage.ts';
import type { StoredUser } from './account/login-record.ts';
import type { PersonKeys, PersonKind } from './person-record.ts';

/** The person who uses the app, and the keys under which their records lie. */
export interface SignedInPerson extends PersonKeys {
  readonly name: string;
  readonly email: string;
}

/**
 * Who is signed in. That stands in the phone's storage alone, without an expiry; the start page
 * reads it before any page opens.
 */
@Injectable({ providedIn: 'root' })
export class SignedInMember {
  private readonly storage = inject(PhoneStorage);
  private readonly stored = signal<StoredUser | undefined>(undefined);

  readonly user = this.stored.asReadonly();
  readonly person = computed(() => signedInPerson(this.stored()));

  /** Reads the phone's storage. Gives whether a member is signed in. */
  async restore(): Promise<boolean> {
    const [isLogin, userObj] = await Promise.all([
      this.storage.get<boolean>('isLogin'),
      this.storage.get<string>('userObj'),
    ]);
    const user = isLogin === true && userObj ? readStoredUser(userObj) : undefined;
    this.stored.set(user);
    return user !== undefined;
  }

  /** Stores the signed-in person. Their password never stays on the phone. */
  async remember(user: StoredUser & { Password?: string }): Promise<void> {
    const { Password: _, ...kept } = user;
    await this.storage.set('isLogin', true);
    await this.storage.set('UserKey', JSON.stringify(kept.$key));
    await this.storage.set('userObj', JSON.stringify(kept));
    this.stored.set(kept);
  }

  async forget(): Promise<void> {
    this.stored.set(undefined);
    await Promise.all([
      this.storage.set('UserTokenKey', ''),
      this.storage.set('isLogin', false),
      this.storage.set('userObj', ''),
      this.storage.set('UserKey', ''),
      this.storage.set('Currency', ''),
      this.storage.set('ParentClubInfo', ''),
    ]);
  }
}

function readStoredUser(text: string): StoredUser | undefined {
  try {
    return JSON.parse(text) as StoredUser;
  } catch {
    return undefined;
  }
}

function signedInPerson(user: StoredUser | undefined): SignedInPerson | undefined {
  const keys = user?.UserInfo?.[0];
  if (!user || !keys) return undefined;
  return {
    kind: personKind(user),
    parentClubKey: keys.ParentClubKey,
    clubKey: keys.ClubKey,
    memberKey: keys.MemberKey,
    name: user.Name,
    email: user.EmailID,
  };
}

export function personKind(
  marks: Pick<StoredUser, 'IsSchoolMember' | 'IsHolidayCampMember'>,
): PersonKind {
  if (marks.IsHolidayCampMember === true) return 'holiday-camp member';
  return marks.IsSchoolMember === true ? 'school member' : 'member';
}
