/*
 * Prepares the texts of a published result: when it was published, the comment, and the players of
 * each team.
 */
import { Component, computed, input } from '@angular/core';
import { type Lineup, playersOf } from '../../../club/match/lineups.ts';
import { commentText, publishedAt } from '../../../club/match/match-result.ts';
import { fullName } from '../../../club/member/full-name.ts';
import type { MatchRecord } from '../../../services/web/match-records.ts';
import { Icon } from '../../../widgets/icon/icon.ts';

/** The published result: the winner, the scores and the comment. */
@Component({
  selector: 'club-match-outcome',
  imports: [Icon],
  templateUrl: './match-outcome.html',
  styleUrl: './match-outcome.css',
})
export class MatchOutcome {
  readonly match = input.required<MatchRecord>();
  readonly teams = input.required<readonly Lineup[]>();

  /**
   * A match without a result is read as an empty one, so the computation doesn't fail.
   */
  protected readonly publishedAt = computed(() => publishedAt(this.match().Result ?? {}));
  protected readonly comment = computed(() => commentText(this.match().Result?.resultDescription));

  /**
   * The full names in the order of the lineup, such as "Sam Hartley, Priya Hartley". A team
   * without players gives an empty text.
   */
  protected names(team: Lineup): string {
    return playersOf(team).map(fullName).join(', ');
  }
}
