/*
 * Shows up to two buttons, each under its own condition: one leads to the challenges that wait for
 * approval, the other to the chats. A count of 0 and a count that has no value yet both hide the
 * approvals button.
 */
import { Component, computed, inject } from '@angular/core';
import { CommonService } from '../../../../../services/common-service.ts';
import { Navigation } from '../../../../../services/navigation/navigation.ts';
import { Icon } from '../../../../../widgets/icon/icon.ts';
import { HomeRecords } from '../../home-records.ts';
import { LowerSectionRecords } from '../../lower-section-records.ts';

/** Buttons that open the chats, and the children's challenges that wait for approval. */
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
})
export class FloatingButtons {
  private readonly records = inject(HomeRecords);
  private readonly navigation = inject(Navigation);
  private readonly common = inject(CommonService);

  /**
   * The text comparison accepts both the boolean `true` and the string `'true'`. Without a club
   * the text is `'undefined'`, so the chat button stays hidden.
   */
  protected readonly isChatEnable = computed(
    () => `${this.records.parentClub()?.IsChatEnable}` === 'true',
  );

  protected readonly pendingApprovalsCount = inject(LowerSectionRecords).pendingApprovals;

  protected gotoUserPerformance(): void {
    // The page is pushed without parameters, so the category goes through the shared service, and
    // it is set before the page opens.
    this.common.updateCategory('pendingchallenges');
    void this.navigation.pushOverTabs('Performance');
  }

  protected gotoInbox(): void {
    void this.navigation.pushOverTabs('MembergroupchatPage');
  }
}
