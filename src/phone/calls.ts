import { Injectable } from '@angular/core';

@Injectable({ providedIn: 'root' })
export class PhoneCalls {
  /** Tablets and desktop browsers place no calls. */
  canCall(): boolean {
    return /iPhone|Android.*Mobile/.test(navigator.userAgent);
  }

  call(telephoneNumber: string): void {
    location.assign(`tel:${telephoneNumber.replace(/[^+\d]/g, '')}`);
  }
}
