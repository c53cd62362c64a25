import { inject, Injectable, linkedSignal, signal } from '@angular/core';
import { defer, map, tap } from 'rxjs';
import { Overlays } from '../../services/overlays/overlays.ts';
import { latestAnswer } from '../../services/web/latest-answer.ts';
import type { MatchPlayer, MatchRecord } from '../../services/web/match-records.ts';
import { MatchService } from '../../services/web/match-service.ts';
import { type Lineup, lineupsFor, playerKeys, withPlayerAt } from './lineups.ts';

/**
 * The teams of one match, for the page that shows it and provides this. What the host changes stands at
 * once; the server hears of it in the same order, so that both end alike however quick the taps are.
 */
@Injectable()
export class MatchTeams {
  private readonly overlays = inject(Overlays);
  private readonly service = inject(MatchService);
  /** A new one for each reading. */
  private readonly asked = signal<{ readonly match?: MatchRecord }>({});
  private lastSave: Promise<unknown> = Promise.resolve();

  readonly answer = latestAnswer(() => {
    const { match } = this.asked();
    return (
      match &&
      defer(() => this.read(match.Id)).pipe(
        map((teams) => lineupsFor(match, teams)),
        tap({ error: () => this.tellFailure('Failed to fetch teams') }),
      )
    );
  });
  readonly all = linkedSignal<readonly Lineup[]>(() => this.answer() ?? []);

  load(match: MatchRecord): void {
    this.asked.set({ match });
  }

  /** Gives a place to a player, or to nobody. Gives whether the server has taken it. */
  async fill(teamId: string, index: number, player?: MatchPlayer): Promise<boolean> {
    const { match } = this.asked();
    const before = this.all().find(({ Id }) => Id === teamId);
    if (!match || !before) return false;
    const team = withPlayerAt(before, index, player);
    this.replace(before, team);
    const saved = this.lastSave.then(() => this.save(match.Id, team));
    this.lastSave = saved;
    return saved;
  }

  /** What is on its way to the server would be missing in its answer. */
  private async read(matchId: string) {
    await this.lastSave;
    return this.service.teams(matchId);
  }

  private async save(matchId: string, team: Lineup): Promise<boolean> {
    try {
      await this.service.updateTeam(matchId, team.Id, playerKeys(team));
      this.overlays.toast(`${team.TeamName} updated successfully`, { duration: 2500 });
      this.replace(team, { ...team, isSaved: true });
      return true;
    } catch (failure) {
      console.error('The team was not saved', failure);
      this.tellFailure(`${team.TeamName} updation failed`);
      return false;
    }
  }

  /** A team that has changed meanwhile stays as it is. */
  private replace(team: Lineup, now: Lineup): void {
    this.all.update((teams) => teams.map((one) => (one === team ? now : one)));
  }

  private tellFailure(text: string): void {
    this.overlays.toast(text, { kind: 'error', duration: 2500 });
  }
}
