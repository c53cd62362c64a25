import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { EMPTY, switchMap } from 'rxjs';
import type { PersonKeys } from '../../club/member/person-record.ts';
import { SignedInMember } from '../../club/member/signed-in-member.ts';
import {
  type NoticeCount,
  UnreadNotifications,
} from '../../club/notification/unread-notifications.ts';
import { Navigation } from '../../services/navigation/navigation.ts';
import { injectPageVisits } from '../../services/navigation/page-visits.ts';
import { Icon } from '../icon/icon.ts';

/** Shows how many notices wait to be read, and opens the inbox. */
@Component({
  selector: 'club-bell',
  imports: [Icon],
  template: `
    <button type="button" class="icon-button" [attr.aria-label]="label()" (click)="openInbox()">
      <club-icon name="bell" />
      @if (number() !== undefined) {
        <span class="badge" [class.none]="!number()">{{ number() }}</span>
      }
    </button>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Bell {
  readonly counted = input<NoticeCount>('live');
  /** Whether the notices of events count too. */
  readonly withEvents = input(false);
  /** Whether a 0 shows; on most pages it doesn't. */
  readonly showsZero = input(false);
  /** Whose notices; the signed-in member's unless the page says otherwise. */
  readonly person = input<PersonKeys>();

  private readonly navigation = inject(Navigation);
  private readonly member = inject(SignedInMember);
  private readonly notifications = inject(UnreadNotifications);
  private readonly visitsAgain = injectPageVisits();

  private readonly asked = computed(() => ({
    person: this.person() ?? this.member.person(),
    when: this.counted(),
    withEvents: this.withEvents(),
  }));
  private readonly unread = toSignal(
    toObservable(this.asked).pipe(
      switchMap(({ person, when, withEvents }) =>
        person
          ? this.notifications.count(person, when, { withEvents, visitsAgain: this.visitsAgain })
          : EMPTY,
      ),
    ),
    { initialValue: 0 },
  );

  protected readonly number = computed(() =>
    this.unread() || this.showsZero() ? this.unread() : undefined,
  );
  protected readonly label = computed(() =>
    this.unread() ? `Notifications, ${this.unread()} unread` : 'Notifications',
  );

  protected openInbox(): void {
    void this.navigation.push('NotificationDetails');
  }
}
