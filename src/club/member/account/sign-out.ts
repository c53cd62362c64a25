import { inject, Injectable } from '@angular/core';
import { DeviceTokens } from '../device-tokens.ts';
import { SignedInMember } from '../signed-in-member.ts';

@Injectable({ providedIn: 'root' })
export class SignOut {
  private readonly member = inject(SignedInMember);
  private readonly deviceTokens = inject(DeviceTokens);

  /** Removes the member's data from this phone and stops its push notifications. */
  async signOut(): Promise<void> {
    const person = this.member.person();
    if (person) await this.deviceTokens.removeThisPhone(person);
    await this.member.forget();
  }
}
