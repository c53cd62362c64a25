import { Component, inject, input } from '@angular/core';
import { CoachNotes } from '../../../club/coach/coach-notes.ts';
import type { Household } from '../../../club/member/household.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** The coaches' notes about the member. */
@Component({
  selector: 'club-note-page',
  imports: [ListStatus, PageHeader],
  templateUrl: './note-page.html',
  styleUrl: './note-page.css',
})
export class NotePage {
  /** A list with only the signed-in member. Undefined if a menu has opened the page. */
  readonly memberInfo = input<readonly (Household | undefined)[]>();

  private readonly coachNotes = inject(CoachNotes);
  private readonly signedIn = inject(SignedInMember).person();
  /** School and holiday-camp members have no venue, so they have no notes either. */
  protected readonly notes = liveRead(() => {
    const { $key, ParentClubKey, ClubKey } = this.memberInfo()?.[0] ?? {
      $key: this.signedIn?.memberKey,
      ParentClubKey: this.signedIn?.parentClubKey,
      ClubKey: this.signedIn?.clubKey,
    };
    return $key && ParentClubKey && ClubKey
      ? this.coachNotes.about($key, ParentClubKey, ClubKey)
      : undefined;
  });
}
