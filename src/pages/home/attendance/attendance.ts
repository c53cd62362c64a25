import { Component, computed, input, linkedSignal } from '@angular/core';
import { type AttendedSession, meetingDays } from '../../../club/enrolment/attendance.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { ShortcutBar } from '../../../widgets/shortcut-bar/shortcut-bar.ts';
import { NearViewport } from '../../../widgets/virtual-list/near-viewport.ts';
import { VirtualList, VirtualRows } from '../../../widgets/virtual-list/virtual-list.ts';

/** How many more dates are worked out when the member gets near the last one. */
const BATCH = 180;

/** The dates of a session, each with the attendance that the club has recorded. */
@Component({
  selector: 'club-attendance',
  imports: [Icon, ListStatus, NearViewport, PageHeader, ShortcutBar, VirtualList, VirtualRows],
  templateUrl: './attendance.html',
  styleUrl: './attendance.css',
})
export class Attendance {
  readonly Session = input<AttendedSession>();
  protected readonly count = linkedSignal({ source: this.Session, computation: () => BATCH });
  protected readonly days = computed(() => meetingDays(this.Session() ?? {}, this.count()));

  protected showMore(): void {
    this.count.update((count) => count + BATCH);
  }
}
