import { Injectable } from '@angular/core';
import { phonePlatform } from './phone-platform.ts';

/** Opens an app's page in the phone's store, where the member can install its update. */
@Injectable({ providedIn: 'root' })
export class AppStore {
  /** Takes what the store knows the app by: a package name on Android, an "id…" on iOS, or an address. */
  openPage(storeIdentifier: string): void {
    const platform = phonePlatform();
    const address = storePage(storeIdentifier, platform);
    // The phone's shell hands an address that isn't the app's own to the app it belongs to.
    if (platform) location.assign(address);
    else window.open(address, '_blank', 'noopener');
  }
}

export function storePage(
  storeIdentifier: string,
  platform: 'android' | 'ios' | undefined,
): string {
  if (/^[a-z-]+:\/\//i.test(storeIdentifier)) return storeIdentifier;
  const app = encodeURIComponent(storeIdentifier);
  if (platform === 'android') return `market://details?id=${app}`;
  return `${platform === 'ios' ? 'itms-apps' : 'https'}://apps.apple.com/app/${app}`;
}
