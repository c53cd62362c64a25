import { Injectable } from '@angular/core';

/** Holds a text that the member puts into another app. */
@Injectable({ providedIn: 'root' })
export class PhoneClipboard {
  /** Gives false when the phone doesn't take it. */
  async copy(text: string): Promise<boolean> {
    try {
      await navigator.clipboard.writeText(text);
      return true;
    } catch {
      return false; // a browser has no clipboard for a page without https
    }
  }
}
