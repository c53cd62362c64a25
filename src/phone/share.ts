import { Injectable } from '@angular/core';
import { phonePlatform } from './phone-platform.ts';

interface SharedContent {
  readonly title?: string;
  readonly text: string;
  readonly url?: string;
}

/** Hands a text to another app that the member chooses. */
@Injectable({ providedIn: 'root' })
export class PhoneShare {
  /** Gives false where nothing can share. A member who chooses no app has not met a fault. */
  async share(content: SharedContent): Promise<boolean> {
    if (phonePlatform()) {
      const { Share } = await import('@capacitor/share');
      return settled(Share.share(content));
    }
    return 'share' in navigator && settled(navigator.share(content));
  }
}

function settled(sharing: Promise<unknown>): Promise<boolean> {
  return sharing.then(
    () => true,
    (error: unknown) =>
      error instanceof Error && /abort|cancel/i.test(`${error.name} ${error.message}`),
  );
}
