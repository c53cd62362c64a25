import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import type { Coach } from '../../../club/coach/coach-record.ts';
import { Coaches } from '../../../club/coach/coaches.ts';
import { fullName } from '../../../club/member/full-name.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { asRecords, asText } from '../../../services/cloud/parse-record.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Avatar } from '../../../widgets/avatar/avatar.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { ShortcutBar } from '../../../widgets/shortcut-bar/shortcut-bar.ts';

/** The club's active coaches. */
@Component({
  selector: 'club-coach-list',
  imports: [Avatar, ListStatus, PageHeader, ShortcutBar],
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
    return Object.values(asRecords<{ ActivityName?: string }>(Activity))
      .map(({ ActivityName }) => asText(ActivityName))
      .filter(Boolean)
      .join(', ');
  }
}
