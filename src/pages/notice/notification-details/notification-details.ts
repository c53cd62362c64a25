/*
 * Shows the member's inbox live and marks what is unread once the page can really be seen. An
 * effect brings together the inbox, the visibility of the page and the state of the app. Each
 * visit starts with an empty set of marked keys, which runs the effect again and also brings the
 * ages up to date.
 */
import { Component, computed, effect, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { map, merge } from 'rxjs';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { Inbox } from '../../../club/notification/inbox.ts';
import { notificationAge, notificationDay } from '../../../club/notification/notification-time.ts';
import { PhoneForeground } from '../../../phone/foreground.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { injectIsPageVisible, injectPageVisits } from '../../../services/navigation/page-visits.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { ShortcutBar } from '../../../widgets/shortcut-bar/shortcut-bar.ts';
import { VirtualList, VirtualRows } from '../../../widgets/virtual-list/virtual-list.ts';

/** The member's notifications. Showing them marks them as read. */
@Component({
  selector: 'club-notification-details',
  imports: [Icon, ListStatus, PageHeader, ShortcutBar, VirtualList, VirtualRows],
  templateUrl: './notification-details.html',
  styleUrl: './notification-details.css',
})
export class NotificationDetails {
  private readonly inbox = inject(Inbox);
  private readonly member = inject(SignedInMember).person();
  private readonly foreground = inject(PhoneForeground);
  private readonly isPageVisible = injectIsPageVisible();

  /**
   * Keys of the notifications that were marked as read during this visit. If the database refuses a
   * mark, the notification becomes unread again. Without this list, the page would mark it in an
   * endless loop.
   */
  private readonly marked = toSignal(
    merge(injectPageVisits(), this.foreground.returned).pipe(map(() => new Set<string>())),
    { initialValue: new Set<string>() },
  );
  /**
   * Without a signed-in member no inbox is read, and the list stays empty.
   */
  protected readonly notifications = liveRead(() => this.member && this.inbox.live(this.member));
  protected readonly rows = computed(() => {
    this.marked(); // each visit updates the ages
    return (this.notifications() ?? []).map((notice) => ({
      key: notice.$key,
      text: notice.Message,
      day: notificationDay(notice),
      age: notificationAge(notice),
      session: notice.SessionName,
    }));
  });

  constructor() {
    effect(() => {
      // Both signals are read before the first return, so the effect depends on them even when it
      // stops early. A hidden page thus gets its marks later: on return, the new set runs the
      // effect again.
      const marked = this.marked();
      const notices = this.notifications() ?? [];
      if (!this.member || !this.isPageVisible() || !this.foreground.isActive()) return;
      // Any status other than exactly "Read" counts as unread, also a missing one.
      const unread = notices.filter(({ $key, Status }) => Status !== 'Read' && !marked.has($key));
      if (!unread.length) return;
      // The keys are added before the write, so a refusal finds them already in the set. Adding to
      // the set doesn't change the signal, so it doesn't run the effect again. If a and b are
      // unread and b is refused, b comes back as unread but is skipped until the next visit.
      for (const { $key } of unread) marked.add($key);
      this.inbox.markRead(this.member, unread);
    });
  }
}
