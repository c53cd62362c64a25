import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { defer, map, of, startWith, switchMap } from 'rxjs';
import { keepLast } from '../../../../../services/cloud/keep-last.ts';
import { CommonService } from '../../../../../services/common-service.ts';
import { Navigation } from '../../../../../services/navigation/navigation.ts';
import { injectPageShown } from '../../../../../services/navigation/page-visits.ts';
import { ChallengeService } from '../../../../../services/web/challenge-service.ts';
import { Icon } from '../../../../../widgets/icon/icon.ts';
import { HomeRecords } from '../../home-records.ts';

/** The ways to the members' chat and to the challenges that the children have mastered. */
@Component({
  selector: 'club-floating-buttons',
  host: { class: 'floating' },
  imports: [Icon],
  template: `
    @if (pendingApprovalsCount()) {
      <button type="button" class="approvals" (click)="gotoUserPerformance()">
        {{ pendingApprovalsCount() }} Challenge(s) for Approval
      </button>
    }
    @if (isChatEnable()) {
      <button type="button" aria-label="Chat" (click)="gotoInbox()">
        <club-icon name="chat" />
      </button>
    }
  `,
  styleUrl: './floating-buttons.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FloatingButtons {
  private readonly records = inject(HomeRecords);
  private readonly navigation = inject(Navigation);
  private readonly common = inject(CommonService);
  private readonly challenges = inject(ChallengeService);
  private readonly visitsAgain = injectPageShown();

  protected readonly isChatEnable = computed(
    () => `${this.records.parentClub()?.IsChatEnable}` === 'true',
  );

  private readonly childKeys = computed(
    () => (this.records.family() ?? []).slice(1).map(({ key }) => key),
    { equal: (before, now) => before.join() === now.join() },
  );
  protected readonly pendingApprovalsCount = toSignal(
    toObservable(this.childKeys).pipe(
      switchMap((keys) =>
        this.visitsAgain.pipe(
          startWith(undefined),
          map(() => keys),
        ),
      ),
      switchMap((keys) =>
        keys.length ? defer(() => this.challenges.pendingCount(keys)).pipe(keepLast()) : of(0),
      ),
    ),
  );

  protected gotoUserPerformance(): void {
    this.common.updateCategory('pendingchallenges');
    void this.navigation.main.push('Performance');
  }

  protected gotoInbox(): void {
    void this.navigation.main.push('MembergroupchatPage');
  }
}
