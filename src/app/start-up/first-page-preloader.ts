import { inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { filter, fromEvent, merge, type Observable, race, take, takeUntil, timer } from 'rxjs';
import { loyaltySetupPath } from '../../club/loyalty/loyalty-setup.ts';
import type { PersonKeys } from '../../club/member/person-record.ts';
import { SignedInMember } from '../../club/member/signed-in-member.ts';
import { ClubMenu } from '../../club/menu/club-menu.ts';
import { currencyPath } from '../../club/parent-club/currency.ts';
import { parentClubPath } from '../../club/parent-club/parent-club.ts';
import { FamilyPlaces } from '../../club/place/family-places.ts';
import { Venues } from '../../club/venue/venue.ts';
import { PhoneStorage } from '../../phone/storage.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';

/** Downloads what the home screen's last section needs, while the app is still starting. */
export async function preloadHomeCode(): Promise<void> {
  if (!(await new PhoneStorage().get<boolean>('isLogin'))) return;
  // If this fails, the section downloads it again. Only then, `loadCode` may reload the app.
  // eslint-disable-next-line no-restricted-syntax
  await import('../../services/web/graphql-connection.ts').catch(() => undefined);
}

@Injectable({ providedIn: 'root' })
export class FirstPagePreloader {
  private readonly member = inject(SignedInMember);
  private readonly places = inject(FamilyPlaces);
  private readonly venues = inject(Venues);
  private readonly menu = inject(ClubMenu);
  private readonly firebase = inject(FirebaseService);

  /** Emits once, when the member sees the first page or after six seconds. */
  readonly shown = race(
    fromEvent(document, 'ionViewDidEnter', { capture: true }).pipe(
      // Ignores the start page, which only contains the stack for the first real page.
      filter(({ target }) => !(target as Element).querySelector('ion-nav')),
    ),
    timer(6000),
  ).pipe(take(1), takeUntilDestroyed());

  /**
   * Reads the records of the first page, while start-up is still checking the app's version. These
   * reads run until the page has opened its own, which then get the same values immediately.
   */
  async fetchRecords(parentClubKey: string): Promise<void> {
    await this.member.restore();
    const person = this.member.person();
    merge(
      this.menu.keepCurrent(parentClubKey),
      this.firebase.getAll(currencyPath(parentClubKey)),
      this.firebase.live(parentClubPath(parentClubKey)),
      ...(person ? this.recordsOfHome(person) : []),
    )
      .pipe(takeUntil(this.shown))
      .subscribe({ error: () => undefined }); // the page's own reads handle errors
  }

  /** For the first sections of the home screen. */
  private recordsOfHome(person: PersonKeys): Observable<unknown>[] {
    return [
      this.places.live(person),
      this.venues.enabled(person.parentClubKey),
      this.firebase.live(loyaltySetupPath(person)),
    ];
  }
}
