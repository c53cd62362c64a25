import { Component, inject, input, signal } from '@angular/core';
import { concat, defer, map, NEVER, tap } from 'rxjs';
import { footEntries, type MatchSetup } from '../../../club/match/match-setup.ts';
import { MatchSetups } from '../../../club/match/match-setups.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { CommonService } from '../../../services/common-service.ts';
import type { PageStack } from '../../../services/navigation/page-stack.ts';
import { BottomNav, type BottomNavItem } from '../../../widgets/bottom-nav/bottom-nav.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { MatchHistory } from '../../../widgets/match/match-history.ts';
import { MatchLadder } from '../../../widgets/match/match-ladder.ts';
import { MatchList } from '../../../widgets/match/match-list.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

type Entry = MatchSetup & BottomNavItem;

/**
 * The icon of each entry in the foot menu, and the category of its part. A part only loads while
 * its category is the current one.
 */
const parts = new Map<string | undefined, BottomNavItem & { readonly category: string }>([
  ['Match', { category: 'matchlist', ImageUrl: 'assets/images/match.svg' }],
  ['Ladder', { category: 'ladderlist', Icon: 'stats-chart' }],
  ['Result', { category: 'match_history', Icon: 'timer' }],
  ['League', { category: 'match_history' }],
]);

/** The club's matches, its ladder and the member's results, as far as the club offers them. */
@Component({
  selector: 'club-matchtabs',
  imports: [BottomNav, ListStatus, MatchHistory, MatchLadder, MatchList, PageHeader],
  templateUrl: './matchtabs.html',
})
export class MatchtabsPage {
  /** The stack that contains the tabs, if this page is one of them. */
  readonly rootNavCtrl = input<PageStack>();

  private readonly common = inject(CommonService);
  private readonly member = inject(SignedInMember).person();
  private readonly setups = inject(MatchSetups);

  protected readonly selected = signal<Entry | undefined>(undefined);
  protected readonly entries = liveRead(
    () => this.member && this.readEntries(this.member.parentClubKey),
  );

  protected selectedTab(entry: Entry): void {
    const part = parts.get(entry.DisplayName);
    // This comes first: the selection creates the part, which then reads the category.
    if (part) this.common.updateCategory(part.category);
    this.selected.set(entry);
  }

  /** Reads the entries only once, so that none disappears while the member uses it. */
  private readEntries(parentClubKey: string) {
    const entries = defer(() => this.setups.of(parentClubKey)).pipe(
      map((rows) =>
        footEntries(rows).map((row): Entry => ({ ...parts.get(row.DisplayName), ...row })),
      ),
      tap(([first]) => first && this.selectedTab(first)),
    );
    return concat(entries, NEVER);
  }
}
