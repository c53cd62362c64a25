import { inject, Injectable } from '@angular/core';
import { PhoneCalls } from '../../phone/calls.ts';
import { Overlays } from '../overlays/overlays.ts';

@Injectable({ providedIn: 'root' })
export class Telephone {
  private readonly calls = inject(PhoneCalls);
  private readonly overlays = inject(Overlays);

  /** Shows the error if the device can't make calls. */
  call(telephoneNumber: string, error: string): void {
    if (this.calls.canCall()) return this.calls.call(telephoneNumber);
    this.overlays.toast(error, { kind: 'error', duration: 3000 });
  }
}
