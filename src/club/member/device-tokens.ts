import { inject, Injectable } from '@angular/core';
import { PhoneStorage } from '../../phone/storage.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { SharedServices } from '../../services/settings/shared-services.ts';
import { deviceTokensPath, type PersonKeys } from './person-record.ts';

/** The phones that get the club's push notifications for a member. */
@Injectable({ providedIn: 'root' })
export class DeviceTokens {
  private readonly firebase = inject(FirebaseService);
  private readonly settings = inject(SharedServices);
  private readonly storage = inject(PhoneStorage);

  /**
   * Returns the phone's push token. Does nothing if the phone has none. Stores the entry's key on
   * the phone, so that signing out can remove the entry.
   */
  async addThisPhone(person: PersonKeys): Promise<string | undefined> {
    const token = this.settings.getDeviceToken();
    if (!token) return undefined;
    const key = this.firebase.saveReturningKey(deviceTokensPath(person), { DeviceToken: token });
    await this.storage.set('UserTokenKey', key);
    return token;
  }

  /** Removes only the latest entry that this phone added. Doesn't wait for the database. */
  async removeThisPhone(person: PersonKeys): Promise<void> {
    const key = await this.storage.get<string>('UserTokenKey');
    if (!key) return;
    this.firebase
      .deleteFromFb(`${deviceTokensPath(person)}/${key}`)
      .catch((error: unknown) => console.error("Couldn't remove this phone's push token", error));
  }
}
