import { Injectable } from '@angular/core';
import { phonePlatform } from './phone-platform.ts';

/** Hands a text to WhatsApp, where the member chooses who gets it. */
@Injectable({ providedIn: 'root' })
export class WhatsApp {
  /** Gives false when it can't be opened. */
  share(text: string): boolean {
    const address = `https://wa.me/?text=${encodeURIComponent(text)}`;
    if (phonePlatform()) {
      // The phone's shell hands an address that isn't the app's own to the app it belongs to.
      location.assign(address);
      return true;
    }
    const page = window.open(address, '_blank');
    if (page) page.opener = null;
    return page !== null;
  }
}
