import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { PhoneStorage } from '../../phone/storage.ts';
import type { WithKey } from '../../services/cloud/database.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { sortedByField } from '../../services/lists/sorting.ts';
import type { Navigation } from '../../services/navigation/navigation.ts';

/** A slide of the first look around the app. */
export interface HelpConfig {
  IsShow: boolean;
  Sequence: number;
  /** Address of the picture. */
  IconUrl?: string;
  Header?: string;
  Description?: string;
  /** What the way out of the walkthrough is called on this slide; without it the slide has none. */
  ButtonText?: string;
}

@Injectable({ providedIn: 'root' })
export class Walkthrough {
  private readonly firebase = inject(FirebaseService);
  private readonly storage = inject(PhoneStorage);

  /** The club's visible slides in their order. */
  slides(parentClubKey: string): Observable<WithKey<HelpConfig>[]> {
    return this.firebase
      .getAllWithQuery<HelpConfig>(`HelpConfig/Member/${parentClubKey}`, {
        orderByChild: 'IsShow',
        equalTo: true,
      })
      .pipe(map((slides) => sortedByField(slides, 'Sequence')));
  }

  /**
   * After a sign-in or sign-up: makes the walkthrough the only page, once for each installation.
   * Gives false when there is nothing to show; then the calling page goes on by itself.
   */
  async showOnce(navigation: Navigation, slides: readonly HelpConfig[]): Promise<boolean> {
    if (!slides.length || (await this.storage.get('IsShowWalkthrough'))) return false;
    const opened = await navigation.setRoot('WalkthroughPage', { SlideData: slides });
    if (opened) await this.storage.set('IsShowWalkthrough', true);
    return opened;
  }
}

/**
 * What the way out of the walkthrough is called on each slide. A slide without a text has none; when
 * that is every slide, the last one has it all the same.
 */
export function exitTexts(slides: readonly HelpConfig[]): readonly (string | undefined)[] {
  const texts = slides.map(({ ButtonText }) => ButtonText || undefined);
  return texts.some(Boolean) ? texts : texts.with(-1, 'Continue');
}
