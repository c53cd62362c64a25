import { ChangeDetectionStrategy, Component, computed, effect, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { map, merge } from 'rxjs';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { Inbox } from '../../../club/notice/inbox.ts';
import { noticeAge, noticeDay } from '../../../club/notice/notice-time.ts';
import { PhoneForeground } from '../../../phone/foreground.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { injectIsBeforeMember, injectPageShown } from '../../../services/navigation/page-visits.ts';
import { EmptyList } from '../../../widgets/empty-list/empty-list.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { LongList, SomeRows } from '../../../widgets/long-list/long-list.ts';
import { PageFooter } from '../../../widgets/page-footer/page-footer.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** The member's inbox. What it shows counts as read. */
@Component({
  selector: 'club-notification-details',
  imports: [EmptyList, Icon, LongList, PageFooter, PageHeader, SomeRows],
  templateUrl: './notification-details.html',
  styleUrl: './notification-details.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NotificationDetails {
  private readonly inbox = inject(Inbox);
  private readonly member = inject(SignedInMember).person();
  private readonly foreground = inject(PhoneForeground);
  private readonly isBeforeMember = injectIsBeforeMember();

  /**
   * Each visit to the page has a list of what was marked during it: a refused mark comes back as a
   * change of the notice, and would be made again without end.
   */
  private readonly marked = toSignal(
    merge(injectPageShown(), this.foreground.returned).pipe(map(() => new Set<string>())),
    { initialValue: new Set<string>() },
  );
  protected readonly notices = liveRead(() => this.member && this.inbox.live(this.member));
  protected readonly rows = computed(() => {
    this.marked(); // what was new at the last visit is older now
    return (this.notices() ?? []).map((notice) => ({
      key: notice.$key,
      text: notice.Message,
      day: noticeDay(notice),
      age: noticeAge(notice),
      session: notice.SessionName,
    }));
  });

  constructor() {
    effect(() => {
      const marked = this.marked();
      const notices = this.notices() ?? [];
      if (!this.member || !this.isBeforeMember() || !this.foreground.isHere()) return;
      const unread = notices.filter(({ $key, Status }) => Status !== 'Read' && !marked.has($key));
      if (!unread.length) return;
      for (const { $key } of unread) marked.add($key);
      this.inbox.markRead(this.member, unread);
    });
  }
}
