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

/** The platform's servers need both to send push notifications to this phone. */
interface PushAddress {
  readonly playerId: string;
  /** Empty if the member hasn't allowed push notifications. */
  readonly token: string;
}

@Injectable({ providedIn: 'root' })
export class PhonePush {
  /**
   * Sets up push notifications and asks the member to allow them. `appId` is the club's id with the
   * push service. Emits whenever the phone gets a new address. Never emits in a browser.
   */
  register(appId: string): Observable<PushAddress> {
    if (!phonePlatform()) return EMPTY;
    return defer(() => setUpPlugin(appId)).pipe(
      switchMap(({ User }) =>
        fromEventPattern<unknown>(
          (listener) => User.pushSubscription.addEventListener('change', listener),
          (listener) => User.pushSubscription.removeEventListener('change', listener),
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

async function setUpPlugin(appId: string): Promise<OneSignalPlugin> {
  await whenDeviceReady();
  const plugin = window.plugins?.OneSignal;
  if (!plugin) throw new Error('The phone has no plugin for push notifications');
  plugin.initialize(appId);
  // Don't wait for the member to decide. The steps below are the same in either case.
  plugin.Notifications.requestPermission().then(
    (allowed) =>
      console.info(`The member has ${allowed ? 'allowed' : 'declined'} push notifications`),
    (error: unknown) => console.error("Couldn't ask about push notifications", error),
  );
  // The phone shows notifications by itself, even while the app is open. Tapping one only brings
  // the app to the front.
  plugin.Notifications.addEventListener('click', ({ notification }) =>
    console.info('The member opened a push notification', notification.notificationId),
  );
  return plugin;
}
