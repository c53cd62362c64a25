import { Injectable } from '@angular/core';
import { phonePlatform } from './phone-platform.ts';

/** Opens addresses outside the app: in a browser tab or another app on the phone. */
@Injectable({ providedIn: 'root' })
export class ExternalLinks {
  /** Returns false if the browser blocked the new tab. */
  open(address: string): boolean {
    if (phonePlatform() || address.startsWith('mailto:')) {
      // On a phone, addresses outside the app open in the app that they belong to.
      location.assign(address);
      return true;
    }
    const page = window.open(address, '_blank');
    if (page) page.opener = null;
    return page !== null;
  }
}
