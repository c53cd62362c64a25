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
import type { PageEntry } from '../../services/navigation/pages.ts';

/**
 * Fetches the code of the first pages of a member, while the app is still being put together. That
 * of the sign-in page is there.
 */
export async function preloadFirstPages(pages: Readonly<Record<string, PageEntry>>): Promise<void> {
  if (!(await new PhoneStorage().get<boolean>('isLogin'))) return;
  const fetchCode = async (name: string) => {
    // Code that doesn't arrive is asked for again when its page opens.
    await pages[name]?.load().catch(() => undefined);
  };
  await Promise.all([fetchCode('TabsPage'), fetchCode('dashboard')]);
  // The home screen's last section asks the GraphQL server.
  await import('../../services/web/graphql-connection.ts').catch(() => undefined);
}

@Injectable({ providedIn: 'root' })
export class FirstPagePreloader {
  private readonly member = inject(SignedInMember);
  private readonly places = inject(FamilyPlaces);
  private readonly venues = inject(Venues);
  private readonly menu = inject(ClubMenu);
  private readonly firebase = inject(FirebaseService);

  /** Emits when the member sees the page, or after a while without one. */
  readonly shown = race(
    fromEvent(document, 'ionViewDidEnter', { capture: true }).pipe(
      // The start page shows nothing of its own, only the page that it has chosen.
      filter(({ target }) => !(target as Element).querySelector('ion-nav')),
    ),
    timer(6000),
  ).pipe(take(1), takeUntilDestroyed());

  /**
   * Reads what the page will ask for, together with the club's version record. The reads stay open
   * until the page has its own, which the database then answers from these.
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
      .subscribe({ error: () => undefined }); // the page meets the refusal itself
  }

  /** What the home screen's first sections wait for. */
  private recordsOfHome(person: PersonKeys): Observable<unknown>[] {
    return [
      this.places.live(person),
      this.venues.enabled(person.parentClubKey),
      this.firebase.live(loyaltySetupPath(person)),
    ];
  }
}
