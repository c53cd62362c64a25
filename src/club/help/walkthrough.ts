import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { PhoneStorage } from '../../phone/storage.ts';
import type { WithKey } from '../../services/cloud/database.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { sortedByField } from '../../services/lists/sorting.ts';
import type { Navigation } from '../../services/navigation/navigation.ts';

/** A slide of the walkthrough, which introduces new members to the app. */
export interface HelpConfig {
  IsShow: boolean;
  Sequence: number;
  /** URL of the picture. */
  IconUrl?: string;
  Header?: string;
  Description?: string;
  /** Text of the button that ends the walkthrough. Without it, this slide has no such button. */
  ButtonText?: string;
}

@Injectable({ providedIn: 'root' })
export class Walkthrough {
  private readonly firebase = inject(FirebaseService);
  private readonly storage = inject(PhoneStorage);

  /** The club's visible slides in order. */
  slides(parentClubKey: string): Observable<WithKey<HelpConfig>[]> {
    return this.firebase
      .getAllWithQuery<HelpConfig>(`HelpConfig/Member/${parentClubKey}`, {
        orderByChild: 'IsShow',
        equalTo: true,
      })
      .pipe(map((slides) => sortedByField(slides, 'Sequence')));
  }

  /**
   * Shows the walkthrough after a sign-in or sign-up, once for each installation. Returns false if
   * there is nothing to show. The caller then opens the next page itself.
   */
  async showOnce(navigation: Navigation, slides: readonly HelpConfig[]): Promise<boolean> {
    if (!slides.length || (await this.storage.get('IsShowWalkthrough'))) return false;
    const opened = await navigation.setRoot('WalkthroughPage', { SlideData: slides });
    if (opened) await this.storage.set('IsShowWalkthrough', true);
    return opened;
  }
}

/**
 * Texts of the button that ends the walkthrough, one for each slide. If no slide has one, the last
 * one gets "Continue".
 */
export function exitButtonTexts(slides: readonly HelpConfig[]): readonly (string | undefined)[] {
  const texts = slides.map(({ ButtonText }) => ButtonText || undefined);
  return texts.some(Boolean) ? texts : texts.with(-1, 'Continue');
}
