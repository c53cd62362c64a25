import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { type AttendedSession, meetingDays } from '../../../club/enrolment/attendance.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { ShortcutBar } from '../../../widgets/shortcut-bar/shortcut-bar.ts';

/** The dates of a session, each with the attendance that the club has recorded. */
@Component({
  selector: 'club-attendance',
  imports: [Icon, ListStatus, PageHeader, ShortcutBar],
  templateUrl: './attendance.html',
  styleUrl: './attendance.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Attendance {
  readonly Session = input<AttendedSession>();
  protected readonly days = computed(() => meetingDays(this.Session() ?? {}));
}
