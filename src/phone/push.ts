import { inject, Injectable } from '@angular/core';
import type { OneSignalPlugin } from 'onesignal-cordova-plugin';
import {
  defer,
  EMPTY,
  filter,
  fromEventPattern,
  type Observable,
  startWith,
  switchMap,
  tap,
} from 'rxjs';
import { whenDeviceReady } from './device-ready.ts';
import { phonePlatform } from './phone-platform.ts';
import { PhoneStorage } from './storage.ts';

/** The platform's servers need both to send push notifications to this phone. */
interface PushAddress {
  readonly playerId: string;
  /** Empty if the member hasn't allowed push notifications. */
  readonly token: string;
}

/**
 * True while push notifications are paused. False once they should resume, until they have. Missing
 * on phones where they were never paused.
 */
const PAUSED = 'IsPushPaused';

@Injectable({ providedIn: 'root' })
export class PhonePush {
  private readonly storage = inject(PhoneStorage);
  private plugin: OneSignalPlugin | undefined;

  /**
   * Sets up push notifications and asks the member to allow them. `appId` is the club's id with the
   * push service. Emits whenever the phone gets a new address. Never emits in a browser.
   */
  register(appId: string): Observable<PushAddress> {
    if (!phonePlatform()) return EMPTY;
    return defer(() => setUpPlugin(appId)).pipe(
      tap((plugin) => {
        this.plugin = plugin;
        plugin.Notifications.addEventListener('permissionChange', () => void this.applyPause());
        void this.applyPause();
      }),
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

  /** Stops push notifications on this phone until `resume`, also after a restart. */
  async pause(): Promise<void> {
    if (!phonePlatform()) return;
    await this.storage.set(PAUSED, true);
    void this.applyPause();
  }

  async resume(): Promise<void> {
    if (!(await this.storage.get<boolean>(PAUSED))) return;
    await this.storage.set(PAUSED, false);
    void this.applyPause();
  }

  private async applyPause(): Promise<void> {
    if (!this.plugin) return; // runs again once the plugin is ready
    const { Notifications, User } = this.plugin;
    const isPaused = await this.storage.get<boolean>(PAUSED);
    if (isPaused) User.pushSubscription.optOut();
    // Without the permission, `optIn` would ask for it, even if the member has declined before.
    if (isPaused === false && (await Notifications.getPermissionAsync())) {
      User.pushSubscription.optIn();
      await this.storage.remove(PAUSED);
    }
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
