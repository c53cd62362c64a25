/*
 * Puts the wallet's cash and loyalty segments on one page and lets the member switch between them.
 * Both segments are created with the page and stay there, and the chosen part just decides which
 * one is hidden. The page supplies their shared colour and the club's icon, while the segments
 * load their own balances.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { cardColour } from '../../../club/loyalty/loyalty-card.ts';
import type { Person } from '../../../club/member/person-record.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { ParentClubInfo } from '../../../club/parent-club/parent-club-info.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { Segments } from '../../../widgets/segments/segments.ts';
import { CashSegment } from './cash-segment.ts';
import { LoyaltySegment } from './loyalty-segment.ts';

/** The signed-in member's wallet and loyalty points. Both reload at each visit. */
@Component({
  selector: 'club-loyalty-profile',
  imports: [CashSegment, LoyaltySegment, PageHeader, Segments],
  template: `
    <club-page-header heading="Wallet" [menu]="false" />
    <main>
      <club-segments label="Wallet" [of]="parts" [(shown)]="part" />
      <club-cash-segment [hidden]="part() !== 'cash'" [colour]="colour()" />
      <club-loyalty-segment
        [hidden]="part() !== 'loyalty'"
        [colour]="colour()"
        [clubIcon]="parentClub()?.ParentClubAppIconURL"
        [member]="member()"
      />
    </main>
  `,
})
export class LoyaltyProfile {
  /** The member's own record, if the page that opens this one has it. */
  readonly member = input<Pick<Person, 'FirstName' | 'LastName' | 'ClubKey'>>();

  private readonly clubs = inject(ParentClubInfo);
  /**
   * Decides which club is read. The member input is merely passed on to the loyalty segment.
   */
  private readonly signedIn = inject(SignedInMember).person();

  /**
   * The constant types keep the names as "cash" and "loyalty" instead of any string, to match the
   * signal below.
   */
  protected readonly parts = [
    { name: 'cash', label: 'Cash' },
    { name: 'loyalty', label: 'Loyalty' },
  ] as const;
  protected readonly part = signal<'cash' | 'loyalty'>('cash');
  protected readonly parentClub = liveRead(
    () => this.signedIn && this.clubs.liveAndStored(this.signedIn.parentClubKey),
  );
  /**
   * Gives the default colour until the club has loaded, because the cash segment requires one from
   * the start.
   */
  protected readonly colour = computed(() => {
    const club = this.parentClub();
    return club ? cardColour(club, '#ffffff') : cardColour();
  });
}
