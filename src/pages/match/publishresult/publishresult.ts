/*
 * Collects the winner, the set scores and a comment for a match, and sends them as one result.
 * Teams are identified by their position in `inOrder`, and the set table and the list of played
 * teams both rely on that same order. User actions replace the table held in a signal, and
 * `publish` reads it once at the end. A failure leaves the page and its entries as they were,
 * while a success goes back two pages.
 */
import { Component, computed, inject, input, linkedSignal, signal } from '@angular/core';
import { resultDetails, storedComment, teamsInOrder } from '../../../club/match/match-result.ts';
import {
  emptySetTable,
  playedScores,
  withFewerSets,
  withMoreSets,
  withScore,
  withWinner,
} from '../../../club/match/set-table.ts';
import { fullName } from '../../../club/member/full-name.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import type { MatchTeam } from '../../../services/web/match-records.ts';
import { MatchService } from '../../../services/web/match-service.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { TextArea } from '../../../widgets/text-area/text-area.ts';

/** Publishes the winner of a match, with the scores and a comment. */
@Component({
  selector: 'club-publishresult',
  imports: [Icon, ListStatus, PageHeader, TextArea],
  templateUrl: './publishresult.html',
  styleUrl: './publishresult.css',
})
export class PublishresultPage {
  readonly matchId = input<string>();
  readonly teams = input<readonly MatchTeam[]>([]);

  /**
   * Read once when the page is created, so a later change of the signed-in member isn't followed
   * here.
   */
  private readonly member = inject(SignedInMember).person();
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  private readonly service = inject(MatchService);

  /**
   * Positions are taken from this list before teams without players are dropped. If the first of
   * three teams has no players, the played teams keep the indexes 1 and 2, which still point to
   * the right teams here.
   */
  private readonly inOrder = computed(() => teamsInOrder(this.teams()));
  /** The teams with players. `index` counts all teams. */
  protected readonly played = computed(() =>
    this.inOrder()
      .map(({ Participants }, index) => ({
        index,
        names: (Participants ?? []).map(({ User }) => fullName(User ?? {})).join(', '),
        hasPlayers: !!Participants?.length,
      }))
      .filter(({ hasPlayers }) => hasPlayers),
  );
  /**
   * Can be edited, but starts again with an empty table when the ordered teams change, because the
   * old positions could then mean other teams.
   */
  protected readonly table = linkedSignal(() => emptySetTable(this.inOrder().length));
  protected readonly comment = signal('');

  /**
   * `team` is a position in `inOrder`, because `publish` looks up the winner there.
   */
  protected choose(team: number): void {
    this.table.update((table) => withWinner(table, team));
  }

  protected setScore(team: number, set: number, typed: string): void {
    this.table.update((table) => withScore(table, team, set, typed));
  }

  protected addSet(): void {
    this.table.update(withMoreSets);
  }

  protected removeSet(): void {
    this.table.update(withFewerSets);
  }

  protected async publish(): Promise<void> {
    const [matchId, table] = [this.matchId(), this.table()];
    // The first team's position is 0, so `??` is needed where `||` would treat that team as no
    // choice. Without a winner, -1 finds no team and the error is shown.
    const winner = this.inOrder()[table.winner ?? -1];
    if (!winner) return this.showError('Please select the winner');
    // Stops without a message or a request if the match or the member is unknown.
    if (!matchId || !this.member) return;
    const result = {
      MatchId: matchId,
      WinnerId: winner.Id,
      ResultDetails: resultDetails(playedScores(table)),
      resultDescription: storedComment(this.comment()),
    };
    const { memberKey } = this.member;
    // Only the request is inside the `try`. The success toast and the navigation come after it, so
    // an error in them isn't reported as a failed publish.
    try {
      await this.overlays.withLoader('Please wait', () =>
        this.service.publishResult(memberKey, result),
      );
    } catch (failure) {
      console.error("The result wasn't published", failure);
      // Returning here skips the navigation. The table and the comment aren't reset, so the member
      // can publish again without typing anything twice.
      return this.showError('Result publish failed');
    }
    this.overlays.toast('Result published successfully', { duration: 2500 });
    // Also closes the match page below, which still shows the match without a result.
    await this.navigation.pop(2);
  }

  private showError(text: string): void {
    this.overlays.toast(text, { kind: 'error', duration: 2500 });
  }
}
