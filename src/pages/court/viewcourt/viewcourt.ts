import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  linkedSignal,
  signal,
} from '@angular/core';
import { courtPicture } from '../../../club/court/court-picture.ts';
import type { Court } from '../../../club/court/court-record.ts';
import { Courts } from '../../../club/court/courts.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import type { WithKey } from '../../../services/cloud/database.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { DayGrid } from '../../../widgets/court-grid/day-grid.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** The days of a court, with the way to the others beside it. */
@Component({
  selector: 'club-viewcourt',
  imports: [DayGrid, PageHeader],
  templateUrl: './viewcourt.html',
  styleUrl: './viewcourt.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ViewcourtPage {
  readonly courtInfo = input<WithKey<Court>>();
  /** All of the venue for the same activity, `courtInfo` among them. */
  readonly allCourts = input<readonly WithKey<Court>[]>([]);
  /** The place of `courtInfo` among them. */
  readonly index = input<number>();

  private readonly courts = inject(Courts);
  private readonly member = inject(SignedInMember).person();

  /** Who has signed up for a school or a camp alone books no courts here. */
  private readonly isOfClub = this.member?.kind === 'member';
  private readonly booker = liveRead(() => this.member && this.courts.booker(this.member));

  protected readonly isByDate = signal(false);
  /** The first one again when the club changes what the member may book. */
  protected readonly shown = linkedSignal({
    source: () => ({ court: this.courtInfo(), booker: this.booker() }),
    computation: ({ court }) => (this.isOfClub ? court : undefined),
  });
  protected readonly cards = computed(() => {
    const [first, index] = [this.courtInfo(), this.index()];
    if (!first || !this.isOfClub) return [];
    const others = this.allCourts().filter((_, other) => other !== index);
    return [first, ...others].map((court) => ({ court, picture: courtPicture(court) }));
  });
}
