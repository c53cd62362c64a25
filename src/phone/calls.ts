/*
 * Starts calls through `tel:` links and tells phones from other devices by their user agent.
 */
import { Injectable } from '@angular/core';

@Injectable({ providedIn: 'root' })
export class PhoneCalls {
  /** False on tablets and desktops. */
  canCall(): boolean {
    return /iPhone|Android.*Mobile/.test(navigator.userAgent);
  }

  call(telephoneNumber: string): void {
    // Keeps digits and plus signs: "(020) 7946-0000" becomes "02079460000".
    location.assign(`tel:${telephoneNumber.replace(/[^+\d]/g, '')}`);
  }
}
