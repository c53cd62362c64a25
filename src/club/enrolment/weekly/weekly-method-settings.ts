/*
 * Reads two settings stored below a session's path and turns them into the methods that the
 * session allows.
 */
import { inject, Injectable } from '@angular/core';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { sessionPath } from '../../session/session-record.ts';
import type { SelectedPlace } from '../checkout/selected-place.ts';
import type { AllowedWeeklyMethods } from './weekly-payment-methods.ts';

/** A session's settings for paying without a card. */
@Injectable({ providedIn: 'root' })
export class WeeklyMethodSettings {
  private readonly firebase = inject(FirebaseService);

  /** A method is allowed unless its setting is false. */
  async of(place: SelectedPlace): Promise<Pick<AllowedWeeklyMethods, 'transfer' | 'cash'>> {
    // An empty `sessionkey` falls back to `$key` too, because `||` skips empty texts.
    const session = sessionPath({
      ParentClubKey: place.ParentClubKey ?? '',
      ClubKey: place.ClubKey ?? '',
      CoachKey: place.CoachKey ?? '',
      SessionType: 'Group',
      sessionKey: place.sessionkey || (place.$key ?? ''),
    });
    // Both reads run at once, and the results keep the order of the names, so the two lists have
    // to match. If one read fails, the whole lookup fails.
    const [transfer, cash] = await Promise.all(
      ['IsAllowBACSPayment', 'IsAllowCashPayment'].map((name) =>
        this.firebase.getPropValue<boolean>(`${session}/${name}`),
      ),
    );
    return { transfer: transfer !== false, cash: cash !== false };
  }
}
