import { Injectable } from '@angular/core';
import type { OneSignalPlugin } from 'onesignal-cordova-plugin';
import {
  defer,
  EMPTY,
  filter,
  fromEventPattern,
  type Observable,
  startWith,
  switchMap,
} from 'rxjs';
import { whenDeviceReady } from './device-ready.ts';
import { phonePlatform } from './phone-platform.ts';

/** How the platform's servers reach this phone. */
interface PushAddress {
  readonly playerId: string;
  /** Empty when the member declined pushes. */
  readonly token: string;
}

@Injectable({ providedIn: 'root' })
export class PhonePush {
  /**
   * Sets up pushes for the club's app id, asks the member to allow them, and reports the phone's
   * address once it has one and whenever it changes. A browser takes no pushes and reports none.
   */
  register(appId: string): Observable<PushAddress> {
    if (!phonePlatform()) return EMPTY;
    return defer(() => setUpPlugIn(appId)).pipe(
      switchMap(({ User }) =>
        fromEventPattern<unknown>(
          (hear) => User.pushSubscription.addEventListener('change', hear),
          (hear) => User.pushSubscription.removeEventListener('change', hear),
        ).pipe(
          startWith(undefined),
          switchMap(async () => ({
            playerId: (await User.pushSubscription.getIdAsync()) ?? '',
            token: (await User.pushSubscription.getTokenAsync()) ?? '',
          })),
        ),
      ),
      filter(({ playerId }) => playerId !== ''),
    );
  }
}

async function setUpPlugIn(appId: string): Promise<OneSignalPlugin> {
  await whenDeviceReady();
  const plugIn = window.plugins?.OneSignal;
  if (!plugIn) throw new Error('The phone has no push plug-in');
  plugIn.initialize(appId);
  // The member may take their time, and what follows holds for either answer.
  plugIn.Notifications.requestPermission().then(
    (allowed) => console.info(allowed ? 'Pushes are allowed' : 'Pushes are declined'),
    (error: unknown) => console.error('The phone did not ask about pushes', error),
  );
  // A push that arrives while the app is open shows like any other without our doing, and opening
  // one only brings the app forward.
  plugIn.Notifications.addEventListener('click', ({ notification }) =>
    console.info('A push was opened', notification.notificationId),
  );
  return plugIn;
}
