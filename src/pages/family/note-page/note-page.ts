import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { CoachNotes } from '../../../club/coach/coach-notes.ts';
import type { Household } from '../../../club/member/household.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** What the coaches have written about the member. */
@Component({
  selector: 'club-note-page',
  imports: [ListStatus, PageHeader],
  templateUrl: './note-page.html',
  styleUrl: './note-page.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NotePage {
  /** The member, as the only entry. */
  readonly memberInfo = input<readonly (Household | undefined)[]>();

  private readonly coachNotes = inject(CoachNotes);
  /** School and holiday-camp members belong to no venue, and no coach writes about them. */
  protected readonly notes = liveRead(() => {
    const { $key, ParentClubKey, ClubKey } = this.memberInfo()?.[0] ?? {};
    return $key && ParentClubKey && ClubKey
      ? this.coachNotes.about($key, ParentClubKey, ClubKey)
      : undefined;
  });
}
