/*
 * Does two independent jobs after the first page: it registers the phone for push notifications
 * and refreshes the stored promotions. Both jobs read the club's key from `SharedServices`, so it
 * must be set there before either is called. The push job writes its results back to
 * `SharedServices`, while the promotions go to the phone's storage. A failed request rejects the
 * method's promise, and the caller has to handle it.
 */
import { inject, Injectable } from '@angular/core';
import { PhoneDevice } from '../../phone/device.ts';
import { PhonePush } from '../../phone/push.ts';
import { PhoneStorage } from '../../phone/storage.ts';
import { SharedServices } from '../../services/settings/shared-services.ts';
import { GraphQLClient } from '../../services/web/graphql-client.ts';
import { NestSuperadmin } from '../../services/web/nest/nest-superadmin.ts';

/** The club's ids with the push service. */
interface PushDetails {
  readonly Id: string;
  readonly FirebaseParentClubKey: string;
  readonly AndroidAppId: string;
  readonly IOSAppId: string;
  readonly AndroidSenderId: string;
  readonly IOSSenderId: string;
}

const PUSH_DETAILS = `
  query getOneSignalDetails($parentclub: String!) {
    getOneSignalDetails(FirebaseParentClubKey: $parentclub) {
      Id FirebaseParentClubKey AndroidAppId IOSAppId AndroidSenderId IOSSenderId
    }
  }`;

/** Start-up steps that no page waits for. Their code loads after the first page. */
@Injectable({ providedIn: 'root' })
export class DeferredStartUp {
  private readonly shared = inject(SharedServices);
  private readonly graphQL = inject(GraphQLClient);
  private readonly nest = inject(NestSuperadmin);
  private readonly device = inject(PhoneDevice);
  private readonly push = inject(PhonePush);
  private readonly storage = inject(PhoneStorage);

  async getOnesignalDetails(): Promise<void> {
    const parentclub = this.shared.getParentclubKey();
    const { getOneSignalDetails: details } = await this.graphQL.query<{
      getOneSignalDetails: PushDetails | null;
    }>(PUSH_DETAILS, { parentclub }, 'network-only');
    // Without details there is no app id to register with, so the shared player id and token
    // aren't touched.
    if (!details) return;
    // Any platform other than 'android', even an undefined one, gets the iOS app id.
    const isAndroid = this.shared.getPlatform() === 'android';
    await this.initializeOnesignal(isAndroid ? details.AndroidAppId : details.IOSAppId);
  }

  /** Also stores what the servers need for sending notifications to this phone. */
  private async initializeOnesignal(appId: string): Promise<void> {
    const { model } = await this.device.identity();
    // The promise doesn't wait for the registration. A failure in it therefore reaches only the
    // `error` handler below, not the caller's `catch`.
    this.push.register(appId).subscribe({
      next: ({ playerId, token }) => {
        this.shared.setOnesignalPlayerId(playerId);
        this.shared.setdeviceDetails(model);
        this.shared.setDeviceToken(token);
      },
      error: (error: unknown) => console.error("Couldn't set up push notifications", error),
    });
  }

  /** Stores the club's promotions. Until then, pages show those from the last start. */
  async getPromotion(): Promise<void> {
    const { data } = await this.nest.promotions<object | null>(this.shared.getParentclubKey());
    // An empty answer removes the old promotions, so pages stop showing them. A failed request
    // throws before this line and leaves them stored.
    if (data) await this.storage.set('promotions', data);
    else await this.storage.remove('promotions');
  }
}
