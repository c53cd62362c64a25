import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { type AttendedSession, meetingDays } from '../../../club/enrolment/attendance.ts';
import { EmptyList } from '../../../widgets/empty-list/empty-list.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { PageFooter } from '../../../widgets/page-footer/page-footer.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** The days on which somebody's session meets, each with what the club has recorded for it. */
@Component({
  selector: 'club-attendance',
  imports: [EmptyList, Icon, PageFooter, PageHeader],
  templateUrl: './attendance.html',
  styleUrl: './attendance.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Attendance {
  readonly Session = input<AttendedSession>();
  protected readonly days = computed(() => meetingDays(this.Session() ?? {}));
}
