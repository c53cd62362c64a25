import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { EMPTY, switchMap } from 'rxjs';
import type { PersonKeys } from '../../club/member/person-record.ts';
import { SignedInMember } from '../../club/member/signed-in-member.ts';
import { type BellMode, UnreadNotices } from '../../club/notice/unread-notices.ts';
import { Navigation } from '../../services/navigation/navigation.ts';
import { injectPageShown } from '../../services/navigation/page-visits.ts';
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
  readonly mode = input<BellMode>('live');
  /** Whose notices; the signed-in member's unless the page says otherwise. */
  readonly person = input<PersonKeys>();

  private readonly navigation = inject(Navigation);
  private readonly member = inject(SignedInMember);
  private readonly notices = inject(UnreadNotices);
  private readonly visitsAgain = injectPageShown();

  private readonly counted = computed(() => ({
    person: this.person() ?? this.member.person(),
    mode: this.mode(),
  }));
  private readonly unread = toSignal(
    toObservable(this.counted).pipe(
      switchMap(({ person, mode }) =>
        person ? this.notices.count(person, mode, this.visitsAgain) : EMPTY,
      ),
    ),
    { initialValue: 0 },
  );

  /** Most pages show no 0. */
  protected readonly number = computed(() =>
    this.unread() || this.mode().endsWith('-with-zero') ? this.unread() : undefined,
  );
  protected readonly label = computed(() =>
    this.unread() ? `Notifications, ${this.unread()} unread` : 'Notifications',
  );

  protected openInbox(): void {
    // The dashboard lies in a tab; its inbox covers the tabs.
    const onDashboard = this.mode() === 'each-visit-with-events';
    const stack = onDashboard ? this.navigation.main : this.navigation;
    void stack.push('NotificationDetails');
  }
}
