import { Injectable } from '@angular/core';
import { phonePlatform } from './phone-platform.ts';

/** Hands an address to what shows it outside of this app: another app of the phone, or the browser. */
@Injectable({ providedIn: 'root' })
export class ExternalLinks {
  /** Gives false when it can't be opened. */
  open(address: string): boolean {
    if (phonePlatform() || address.startsWith('mailto:')) {
      // The phone's shell hands an address that isn't the app's own to the app it belongs to.
      location.assign(address);
      return true;
    }
    const page = window.open(address, '_blank');
    if (page) page.opener = null;
    return page !== null;
  }
}
