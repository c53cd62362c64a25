/*
 * Shows the levels of one challenge and lets the parent approve a level through an action sheet. A
 * tap reaches `showActions`, which stores the level in `tapped` and opens the sheet. The chosen
 * action goes to `act`, which combines that level with the two inputs into one approval. Success
 * sets the current category and goes back, while failure leaves the page as it is.
 */
import { Component, inject, input, signal, viewChild } from '@angular/core';
import { LevelApproval } from '../../../club/challenge/level-approval.ts';
import {
  levelState,
  needsParentApproval,
  pointsText,
} from '../../../club/challenge/level-state.ts';
import { dateText } from '../../../services/calendar/date-text.ts';
import { CommonService } from '../../../services/common-service.ts';
import { injectGoBack } from '../../../services/navigation/navigation.ts';
import type { ChallengeModel, Levelmodel } from '../../../services/web/challenge-service.ts';
import { ActionSheet, type SheetAction } from '../../../widgets/action-sheet/action-sheet.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** The levels of a child's challenge. The parent can approve those that are waiting for it. */
@Component({
  selector: 'club-challengedets',
  imports: [ActionSheet, ListStatus, PageHeader],
  templateUrl: './challengedets.html',
  styles: `
    .money {
      max-width: 11rem;
    }
  `,
})
export class ChallengeDets {
  readonly Challenge = input<ChallengeModel>();
  /** The key of the child. */
  readonly MemberKey = input<string>();

  private readonly approval = inject(LevelApproval);
  private readonly common = inject(CommonService);
  private readonly goBack = injectGoBack();
  /**
   * A required view query throws if it's read before the view exists, so read it in handlers and
   * not in the constructor.
   */
  private readonly sheet = viewChild.required<ActionSheet<'approve' | 'close'>>(ActionSheet);

  /**
   * The level that the sheet is about. Closing the sheet through `act` doesn't clear it; the next
   * tap replaces it.
   */
  protected readonly tapped = signal<Levelmodel | undefined>(undefined);
  protected readonly actions: readonly SheetAction<'approve' | 'close'>[] = [
    { name: 'approve', text: 'Approve', icon: 'check' },
    { name: 'close', text: 'Close', icon: 'close' },
  ];
  /**
   * Templates reach only members of their class, so the imported functions are repeated as fields.
   */
  protected readonly levelState = levelState;
  protected readonly needsParentApproval = needsParentApproval;
  protected readonly pointsText = pointsText;

  protected stateColour(level: Levelmodel): string {
    // Completion is tested first, so an unfinished level has no colour even if it's marked as
    // approved. A finished one that isn't approved gives 'pending'.
    if (!level.IsComplete) return '';
    return level.IsApproved ? 'paid' : 'pending';
  }

  protected completedOn({ IsApproved, CompletedOn }: Levelmodel): string {
    // Only approved levels show a date, such as 5-Mar-2024. For others the `&&` gives a falsy
    // value, which `||` turns into empty text.
    return (IsApproved && dateText(CompletedOn ?? '', 'DD-MM-YY')) || '';
  }

  protected showActions(level: Levelmodel): void {
    // Stored before the sheet opens, so that the sheet is about this level from the start.
    this.tapped.set(level);
    this.sheet().open();
  }

  protected async act(action: 'approve' | 'close'): Promise<void> {
    const [level, challenge, childKey] = [this.tapped(), this.Challenge(), this.MemberKey()];
    // Closing needs no request, and an approval needs all three values, so a missing one ends here
    // silently.
    if (action === 'close' || !level || !challenge || !childKey) return;
    const isApproved = await this.approval.approve(
      { levelId: level.Id, challengeId: challenge.Id, childKey },
      { done: 'Level approved', failed: 'Approval failed' },
    );
    // The member has already been told about the failure through the `failed` text, and can try
    // again on the same page.
    if (!isApproved) return;
    // Set before going back, so that it's in place when another page shows. `Performance` compares
    // the category with this name when it's created.
    this.common.updateCategory('pendingchallenges');
    await this.goBack();
  }
}
