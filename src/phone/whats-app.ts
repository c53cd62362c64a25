import { inject, Injectable } from '@angular/core';
import { OtherApps } from './other-apps.ts';

/** Hands a text to WhatsApp, where the member chooses who gets it. */
@Injectable({ providedIn: 'root' })
export class WhatsApp {
  private readonly apps = inject(OtherApps);

  /** Gives false when it can't be opened. */
  share(text: string): boolean {
    return this.apps.open(`https://wa.me/?text=${encodeURIComponent(text)}`);
  }
}
