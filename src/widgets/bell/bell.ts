/*
 * Shows a bell button with a badge for the unread count, and opens the inbox on a tap. The inputs
 * and the signed-in member combine into one request signal, and each new request replaces the
 * running count with a new one. The badge and the screen reader label both derive from that single
 * result, so they can't disagree about the number.
 */
import { Component, computed, inject, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { EMPTY, switchMap } from 'rxjs';
import type { PersonKeys } from '../../club/member/person-record.ts';
import { SignedInMember } from '../../club/member/signed-in-member.ts';
import {
  type UnreadCountMode,
  UnreadNotifications,
} from '../../club/notification/unread-notifications.ts';
import { Navigation } from '../../services/navigation/navigation.ts';
import { injectPageVisits } from '../../services/navigation/page-visits.ts';
import { Icon } from '../icon/icon.ts';

/** Shows the number of unread notifications and opens the inbox. */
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
})
export class Bell {
  readonly counted = input<UnreadCountMode>('live');
  /** Whether notifications about events count too. */
  readonly withEvents = input(false);
  readonly showsZero = input(false);
  /** Whose notifications count. The default is the signed-in member. */
  readonly person = input<PersonKeys>();

  private readonly navigation = inject(Navigation);
  private readonly member = inject(SignedInMember);
  private readonly notifications = inject(UnreadNotifications);
  private readonly visitsAgain = injectPageVisits();

  /**
   * An explicit `person` wins over the signed-in member. A change to any of these inputs produces
   * a new object, which restarts the count below.
   */
  private readonly request = computed(() => ({
    person: this.person() ?? this.member.person(),
    when: this.counted(),
    withEvents: this.withEvents(),
  }));
  /**
   * `switchMap` drops the count for the previous request, so a late result can't overwrite a newer
   * one. Without a person nothing is emitted, and the signal starts as undefined.
   */
  private readonly unread = toSignal(
    toObservable(this.request).pipe(
      switchMap(({ person, when, withEvents }) =>
        person
          ? this.notifications.count(person, when, { withEvents, visitsAgain: this.visitsAgain })
          : EMPTY,
      ),
    ),
  );

  /**
   * A count of 0 becomes undefined, which hides the badge, unless `showsZero` is set. Then 0 shows
   * with the class `none`. Before the first count the result is undefined either way.
   */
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
