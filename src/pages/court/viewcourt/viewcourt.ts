import { Component, computed, inject, input, linkedSignal, signal } from '@angular/core';
import { courtPicture } from '../../../club/court/court-picture.ts';
import type { Court } from '../../../club/court/court-record.ts';
import { Courts } from '../../../club/court/courts.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import type { WithKey } from '../../../services/cloud/database.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { DayGrid } from '../../../widgets/court-grid/day-grid.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { Picture } from '../../../widgets/picture/picture.ts';

/** The days of a court. The member can switch to the other courts. */
@Component({
  selector: 'club-viewcourt',
  imports: [DayGrid, ListStatus, PageHeader, Picture],
  templateUrl: './viewcourt.html',
  styleUrl: './viewcourt.css',
})
export class ViewcourtPage {
  readonly courtInfo = input<WithKey<Court>>();
  /** All courts at the venue for the same activity, including `courtInfo`. */
  readonly allCourts = input<readonly WithKey<Court>[]>([]);
  /** The index of `courtInfo` in `allCourts`. */
  readonly index = input<number>();

  private readonly courts = inject(Courts);
  private readonly member = inject(SignedInMember).person();

  /** People who have only signed up for a school or a camp can't book courts here. */
  private readonly isClubMember = this.member?.kind === 'member';
  private readonly booker = liveRead(() => this.member && this.courts.booker(this.member));

  protected readonly isByDate = signal(false);
  /** Returns to the first court if the member's permissions change. */
  protected readonly shown = linkedSignal({
    source: () => ({ court: this.courtInfo(), booker: this.booker() }),
    computation: ({ court }) => (this.isClubMember ? court : undefined),
  });
  protected readonly cards = computed(() => {
    const [first, index] = [this.courtInfo(), this.index()];
    if (!first || !this.isClubMember) return [];
    const others = this.allCourts().filter((_, other) => other !== index);
    return [first, ...others].map((court) => ({ court, picture: courtPicture(court) }));
  });
}
