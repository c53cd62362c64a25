import { inject, Injectable } from '@angular/core';
import { PhoneStorage } from '../../phone/storage.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { SharedServices } from '../../services/settings/shared-services.ts';
import { deviceTokensPath, type PersonKeys } from './person-record.ts';

/** Which phones the club's pushes to a person go to. */
@Injectable({ providedIn: 'root' })
export class DeviceTokens {
  private readonly firebase = inject(FirebaseService);
  private readonly settings = inject(SharedServices);
  private readonly storage = inject(PhoneStorage);

  /**
   * Adds this phone, and notes the entry's key for the sign-out. Gives the phone's push token; a
   * phone without one is not added.
   */
  async addThisPhone(person: PersonKeys): Promise<string | undefined> {
    const token = this.settings.getDeviceToken();
    if (!token) return undefined;
    const key = this.firebase.saveReturningKey(deviceTokensPath(person), { DeviceToken: token });
    await this.storage.set('UserTokenKey', key);
    return token;
  }

  /** Removes the entry that this phone added last, and no other. The database may answer later. */
  async removeThisPhone(person: PersonKeys): Promise<void> {
    const key = await this.storage.get<string>('UserTokenKey');
    if (!key) return;
    this.firebase
      .deleteFromFb(`${deviceTokensPath(person)}/${key}`)
      .catch((error: unknown) => console.error('This phone still gets pushes', error));
  }
}
