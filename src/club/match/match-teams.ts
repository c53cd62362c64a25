import { inject, Injectable, linkedSignal, signal } from '@angular/core';
import { defer, map, tap } from 'rxjs';
import { Overlays } from '../../services/overlays/overlays.ts';
import { latestResponse } from '../../services/web/latest-response.ts';
import type { MatchPlayer, MatchRecord } from '../../services/web/match-records.ts';
import { MatchService } from '../../services/web/match-service.ts';
import { type Lineup, lineupsFor, playerKeys, withPlayerAt } from './lineups.ts';

/**
 * The teams of one match. Each page provides its own. The host's changes show at once. They are
 * sent to the server one after the other, so that quick taps arrive in the right order.
 */
@Injectable()
export class MatchTeams {
  private readonly overlays = inject(Overlays);
  private readonly service = inject(MatchService);
  /** The match whose teams are read. A new object reads them again. */
  private readonly source = signal<{ readonly match?: MatchRecord }>({});
  private lastSave: Promise<unknown> = Promise.resolve();

  readonly response = latestResponse(() => {
    const { match } = this.source();
    return (
      match &&
      defer(() => this.read(match.Id)).pipe(
        map((teams) => lineupsFor(match, teams)),
        tap({ error: () => this.showError('Failed to fetch teams') }),
      )
    );
  });
  readonly all = linkedSignal<readonly Lineup[]>(() => this.response() ?? []);

  load(match: MatchRecord): void {
    this.source.set({ match });
  }

  /** Puts a player into a position, or opens it. Returns whether the server has saved it. */
  async fill(teamId: string, index: number, player?: MatchPlayer): Promise<boolean> {
    const { match } = this.source();
    const before = this.all().find(({ Id }) => Id === teamId);
    if (!match || !before) return false;
    const team = withPlayerAt(before, index, player);
    this.replace(before, team);
    const saved = this.lastSave.then(() => this.save(match.Id, team));
    this.lastSave = saved;
    return saved;
  }

  /** Waits for changes that are still being saved. The response wouldn't include them. */
  private async read(matchId: string) {
    await this.lastSave;
    return this.service.teams(matchId);
  }

  private async save(matchId: string, team: Lineup): Promise<boolean> {
    try {
      await this.service.updateTeam(matchId, team.Id, playerKeys(team));
      this.overlays.toast(`${team.TeamName || 'Team'} updated successfully`, { duration: 2500 });
      this.replace(team, { ...team, isSaved: true });
      return true;
    } catch (failure) {
      console.error("The team wasn't saved", failure);
      this.showError(`${team.TeamName || 'Team'} update failed`);
      return false;
    }
  }

  /** Does nothing if the team has changed again. */
  private replace(team: Lineup, replacement: Lineup): void {
    this.all.update((teams) => teams.map((one) => (one === team ? replacement : one)));
  }

  private showError(text: string): void {
    this.overlays.toast(text, { kind: 'error', duration: 2500 });
  }
}
