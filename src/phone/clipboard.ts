import { Injectable } from '@angular/core';

@Injectable({ providedIn: 'root' })
export class PhoneClipboard {
  /** Returns false if it fails. */
  async copy(text: string): Promise<boolean> {
    try {
      await navigator.clipboard.writeText(text);
      return true;
    } catch {
      return false; // browsers only allow this on https pages
    }
  }
}
