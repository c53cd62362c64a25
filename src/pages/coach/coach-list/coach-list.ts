import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import type { Coach } from '../../../club/coach/coach-record.ts';
import { Coaches } from '../../../club/coach/coaches.ts';
import { fullName } from '../../../club/member/full-name.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { records, text } from '../../../services/cloud/read-record.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { EmptyList } from '../../../widgets/empty-list/empty-list.ts';
import { PageFooter } from '../../../widgets/page-footer/page-footer.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { Portrait } from '../../../widgets/portrait/portrait.ts';

/** Everybody who coaches at the club now. */
@Component({
  selector: 'club-coach-list',
  imports: [EmptyList, PageFooter, PageHeader, Portrait],
  templateUrl: './coach-list.html',
  styles: `
    .row {
      --portrait: 3.5rem;
    }

    span > span {
      display: block;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CoachList {
  protected readonly navigation = inject(Navigation);
  private readonly team = inject(Coaches);
  private readonly member = inject(SignedInMember).person();

  protected readonly coaches = liveRead(
    () => this.member && this.team.team(this.member.parentClubKey),
  );
  protected readonly fullName = fullName;

  /** "Tennis, Badminton" */
  protected activitiesOf({ Activity }: Coach): string {
    return Object.values(records<{ ActivityName?: string }>(Activity))
      .map(({ ActivityName }) => text(ActivityName))
      .filter(Boolean)
      .join(', ');
  }
}
