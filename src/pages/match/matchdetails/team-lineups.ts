/*
 * Changes who plays in each position of the teams. `change` checks the member's roles, asks for a
 * player through `choosePlayer` if the position is empty, and passes the outcome to the
 * `MatchTeams` that it shares with the page. The invitations are shared too: they supply the
 * players to choose from and are reloaded after a successful change.
 */
import { Component, computed, inject, input } from '@angular/core';
import { availablePlayers, type Lineup } from '../../../club/match/lineups.ts';
import { MatchInvitations } from '../../../club/match/match-invitations.ts';
import { isAllowed, type MatchRole } from '../../../club/match/match-permissions.ts';
import { MatchTeams } from '../../../club/match/match-teams.ts';
import { fullName } from '../../../club/member/full-name.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import type { MatchPlayer, MatchRecord } from '../../../services/web/match-records.ts';
import { Avatar } from '../../../widgets/avatar/avatar.ts';
import { Icon } from '../../../widgets/icon/icon.ts';

/** The positions in both teams. The host fills them with players. */
@Component({
  selector: 'club-team-lineups',
  imports: [Avatar, Icon],
  templateUrl: './team-lineups.html',
  styleUrl: './team-lineups.css',
})
export class TeamLineups {
  readonly match = input.required<MatchRecord>();
  /** The member's roles in the match. */
  readonly roles = input.required<readonly MatchRole[]>();

  private readonly invitations = inject(MatchInvitations);
  private readonly overlays = inject(Overlays);
  protected readonly teams = inject(MatchTeams);

  /**
   * Once there is a result, even an unpublished one, only the host and the players can use the
   * buttons.
   */
  protected readonly isClosed = computed(
    () =>
      !!this.match().Result && !this.roles().some((role) => role === 'host' || role === 'player'),
  );
  protected readonly fullName = fullName;

  /**
   * A position that already has a player skips the choice, so `fill` gets undefined in place of a
   * new player.
   */
  protected async change(team: Lineup, index: number, player?: MatchPlayer): Promise<void> {
    if (!isAllowed('fill the teams', this.match(), this.roles())) {
      this.showError('Contact host to add member', 2500);
      return;
    }
    const next = player ? undefined : await this.choosePlayer(team);
    // An undefined `next` is intended if the position had a player. If it was empty, the choice
    // was cancelled or impossible, and the teams stay as they are.
    if (!player && !next) return;
    if (await this.teams.fill(team.Id, index, next)) this.invitations.reload();
  }

  private async choosePlayer({ TeamName }: Lineup): Promise<MatchPlayer | undefined> {
    const invited = await this.invitations.whenLoaded();
    if (!invited) return undefined;
    // The current teams are read after the wait, so the choice reflects changes made in the
    // meantime.
    const players = availablePlayers(invited, this.teams.all());
    // A message replaces a picker that would have no entries.
    if (!players.length) {
      this.showError('No users', 3000);
      return undefined;
    }
    // A team without a name gives "Add member to the team".
    return this.overlays.pick(
      `Add member to the ${TeamName || 'team'}`,
      players.map((choice) => ({ text: fullName(choice), choice })),
    );
  }

  private showError(text: string, duration: number): void {
    this.overlays.toast(text, { kind: 'error', duration });
  }
}
