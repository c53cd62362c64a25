import { Injectable } from '@angular/core';
import { phonePlatform } from './phone-platform.ts';
import { safeWebUrl } from './safe-web-url.ts';

/** For the member, when the page can't be opened. */
export const NO_STORE_PAGE =
  "We couldn't open the app store. Please open it yourself and update the app.";

/** Opens an app's page in the phone's store, where the member can install its update. */
@Injectable({ providedIn: 'root' })
export class AppStore {
  /**
   * Takes what the store knows the app by: a package name on Android, an "id…" on iOS, or an
   * address. Gives false when that leads nowhere, which the member must be told.
   */
  openPage(storeIdentifier: string): boolean {
    const platform = phonePlatform();
    const address = storePage(storeIdentifier, platform);
    if (!address) return false;
    // The phone's shell hands an address that isn't the app's own to the app it belongs to.
    if (platform) location.assign(address);
    else window.open(address, '_blank', 'noopener');
    return true;
  }
}

export function storePage(
  storeIdentifier: string,
  platform: 'android' | 'ios' | undefined,
): string | undefined {
  const written = String(storeIdentifier).trim();
  if (/^(market|itms(-appss?)?):\/\//i.test(written)) return written;
  if (!written || /[:/]/.test(written)) return safeWebUrl(written);
  const app = encodeURIComponent(written);
  if (platform === 'android') return `market://details?id=${app}`;
  return `${platform === 'ios' ? 'itms-apps' : 'https'}://apps.apple.com/app/${app}`;
}
