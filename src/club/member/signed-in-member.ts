import { computed, inject, Injectable, signal } from '@angular/core';
import { PhonePush } from '../../phone/push.ts';
import { PhoneStorage } from '../../phone/storage.ts';
import { deepEqual } from '../../services/lists/deep-equal.ts';
import type { StoredUser } from './account/login-record.ts';
import type { PersonKeys, PersonKind } from './person-record.ts';

type UserWithPassword = StoredUser & { readonly Password?: string };

export interface SignedInPerson extends PersonKeys {
  readonly name: string;
  readonly email: string;
}

/**
 * Who is signed in on this phone. This is stored on the phone only, and never expires. The start
 * page calls `restore` before any other page opens. `AccountUpdates` then keeps it current.
 */
@Injectable({ providedIn: 'root' })
export class SignedInMember {
  private readonly push = inject(PhonePush);
  private readonly storage = inject(PhoneStorage);
  private readonly stored = signal<StoredUser | undefined>(undefined, { equal: deepEqual });

  readonly user = this.stored.asReadonly();
  readonly person = computed(() => signedInPerson(this.stored()));
  /** Another browser tab has signed someone in or out, or has changed their details. */
  readonly changedInOtherTab = this.storage.changedInOtherTab('isLogin', 'userObj');

  /** Reads the phone's storage. True if a member is signed in. */
  async restore(): Promise<boolean> {
    this.stored.set(await this.read());
    return this.person() !== undefined;
  }

  /** Stores the signed-in person, without the password. */
  async remember(user: UserWithPassword): Promise<void> {
    await this.storage.set('isLogin', true);
    await this.storage.set('UserKey', JSON.stringify(user.$key));
    await this.store(user);
    await this.push.resume();
  }

  /**
   * Replaces the details of the signed-in person. Another browser tab may have signed in someone
   * else. Then this tab follows it.
   */
  async update(user: UserWithPassword): Promise<void> {
    const stored = await this.read();
    if (!this.stored()) return; // signed out while reading
    if (stored?.$key === user.$key) await this.store(user);
    else if (stored) this.stored.set(stored);
  }

  /** Removes what is private, and stops push notifications. The phone's own settings stay. */
  async forget(): Promise<void> {
    this.stored.set(undefined);
    await Promise.all([
      this.push.pause(),
      this.storage.set('UserTokenKey', ''),
      this.storage.set('isLogin', false),
      this.storage.set('userObj', ''),
      this.storage.set('UserKey', ''),
      this.storage.set('Currency', ''),
      this.storage.set('ParentClubInfo', ''),
      this.storage.remove('Posts'), // conversations with the help desk
    ]);
  }

  private async read(): Promise<StoredUser | undefined> {
    const [isLogin, user] = await Promise.all([
      this.storage.get<boolean>('isLogin'),
      this.storage.getRecord<StoredUser>('userObj'),
    ]);
    return (isLogin === true && user) || undefined;
  }

  private async store({ Password: _, ...withoutPassword }: UserWithPassword): Promise<void> {
    await this.storage.set('userObj', JSON.stringify(withoutPassword));
    this.stored.set(withoutPassword);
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
  flags: Pick<StoredUser, 'IsSchoolMember' | 'IsHolidayCampMember'>,
): PersonKind {
  if (flags.IsHolidayCampMember === true) return 'holiday-camp member';
  return flags.IsSchoolMember === true ? 'school member' : 'member';
}
