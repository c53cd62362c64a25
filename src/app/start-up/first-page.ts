import { inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { EMPTY, filter, fromEvent, merge, race, take, takeUntil, timer } from 'rxjs';
import { Family } from '../../club/member/family.ts';
import { SignedInMember } from '../../club/member/signed-in-member.ts';
import { ClubMenu } from '../../club/menu/club-menu.ts';
import { ClubCurrency } from '../../club/parent-club/currency.ts';
import { PageLoader } from '../../services/navigation/page-loader.ts';

/**
 * Fetches what the first page needs while start-up still waits for the club, so that the page finds
 * it on the phone.
 */
@Injectable({ providedIn: 'root' })
export class FirstPage {
  private readonly pages = inject(PageLoader);
  private readonly member = inject(SignedInMember);
  private readonly family = inject(Family);
  private readonly menu = inject(ClubMenu);
  private readonly currency = inject(ClubCurrency);

  /** Emits when the member sees the page, or after a while without one. */
  readonly shown = race(
    fromEvent(document, 'ionViewDidEnter', { capture: true }).pipe(
      // The start page shows nothing of its own, only the page that it has chosen.
      filter(({ target }) => !(target as Element).querySelector('ion-nav')),
    ),
    timer(6000),
  ).pipe(take(1), takeUntilDestroyed());

  /** The code comes while the phone connects. */
  async fetchCode(): Promise<void> {
    const isSignedIn = await this.member.recall();
    await Promise.all([
      this.pages.load('InitialloadingPage'),
      this.pages.load(isSignedIn ? 'TabsPage' : 'login'),
    ]);
  }

  /** The records come together with the club's version record. The page shares these reads. */
  fetchRecords(parentClubKey: string): void {
    const person = this.member.person();
    merge(
      this.menu.keepCurrent(parentClubKey),
      this.currency.keepStored(parentClubKey),
      person ? this.family.person(person) : EMPTY,
    )
      .pipe(takeUntil(this.shown))
      .subscribe({ error: () => undefined }); // the page meets the refusal itself
  }
}
