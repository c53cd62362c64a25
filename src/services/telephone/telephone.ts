import { inject, Injectable } from '@angular/core';
import { PhoneCalls } from '../../phone/calls.ts';
import { Overlays } from '../overlays/overlays.ts';

/** Calls people whose numbers stand on the pages. */
@Injectable({ providedIn: 'root' })
export class Telephone {
  private readonly calls = inject(PhoneCalls);
  private readonly overlays = inject(Overlays);

  /** A device that places no calls tells the member so, in the page's own words. */
  call(telephoneNumber: string, error: string): void {
    if (this.calls.canCall()) return this.calls.call(telephoneNumber);
    this.overlays.toast(error, { kind: 'error', duration: 3000 });
  }
}
