import { Injectable } from '@angular/core';
import { phonePlatform } from './phone-platform.ts';
import { safeWebUrl } from './safe-web-url.ts';

/** Show this when `openPage` returns false. */
export const NO_STORE_PAGE =
  "We couldn't open the app store. Please open it yourself and update the app.";

/** Opens the app's page in the phone's app store, where the member can install an update. */
@Injectable({ providedIn: 'root' })
export class AppStore {
  /**
   * `storeIdentifier` is a package name on Android, an "id…" on iOS, or a web address. Returns
   * false if it can't be opened.
   */
  openPage(storeIdentifier: string): boolean {
    const platform = phonePlatform();
    const address = storePageUrl(storeIdentifier, platform);
    if (!address) return false;
    // On a phone, addresses outside the app open in the app that they belong to.
    if (platform) location.assign(address);
    else window.open(address, '_blank', 'noopener');
    return true;
  }
}

export function storePageUrl(
  storeIdentifier: string,
  platform: 'android' | 'ios' | undefined,
): string | undefined {
  const identifier = String(storeIdentifier).trim();
  if (/^(market|itms(-appss?)?):\/\//i.test(identifier)) return identifier;
  if (!identifier || /[:/]/.test(identifier)) return safeWebUrl(identifier);
  const app = encodeURIComponent(identifier);
  if (platform === 'android') return `market://details?id=${app}`;
  return `${platform === 'ios' ? 'itms-apps' : 'https'}://apps.apple.com/app/${app}`;
}
