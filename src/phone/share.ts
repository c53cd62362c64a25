import { Injectable } from '@angular/core';
import { phonePlatform } from './phone-platform.ts';

interface SharedContent {
  readonly title?: string;
  readonly text: string;
  readonly url?: string;
}

/** Opens the phone's share sheet, where the member chooses another app. */
@Injectable({ providedIn: 'root' })
export class PhoneShare {
  /** Returns false if sharing isn't possible, but not if the member cancels. */
  async share(content: SharedContent): Promise<boolean> {
    if (phonePlatform()) {
      const { Share } = await import('@capacitor/share');
      return succeeds(Share.share(content));
    }
    return 'share' in navigator && succeeds(navigator.share(content));
  }
}

function succeeds(sharing: Promise<unknown>): Promise<boolean> {
  return sharing.then(
    () => true,
    (error: unknown) =>
      error instanceof Error && /abort|cancel/i.test(`${error.name} ${error.message}`),
  );
}
