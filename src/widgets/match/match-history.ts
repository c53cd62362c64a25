import { Component, computed, inject, input } from '@angular/core';
import { teamsWithResults, type TeamWithResult } from '../../club/match/match-result.ts';
import { startDay } from '../../club/match/match-start.ts';
import { safeFlatMap } from '../../services/lists/safe-flat-map.ts';
import { Navigation } from '../../services/navigation/navigation.ts';
import type { PageStack } from '../../services/navigation/page-stack.ts';
import type { MatchRecord } from '../../services/web/match-records.ts';
import { MatchService } from '../../services/web/match-service.ts';
import { Icon } from '../icon/icon.ts';
import { injectMatches } from './listed-matches.ts';
import { MatchListStatus } from './match-list-status.ts';
import { MatchSearch } from './match-search.ts';

/** The matches that the member has played, with the winners and the scores. */
@Component({
  selector: 'club-match-history',
  imports: [Icon, MatchListStatus, MatchSearch],
  templateUrl: './match-history.html',
  styleUrls: ['./match-card.css', './match-history.css'],
})
export class MatchHistory {
  /** The stack that contains the tabs, if the list is in one of them. */
  readonly rootNavCtrl = input<PageStack>();

  private readonly navigation = inject(Navigation);
  private readonly service = inject(MatchService);

  protected readonly matches = injectMatches(
    'match_history',
    { loader: 'Fetching matches history...', failure: 'Failed to fetch matches history' },
    async (member) => newestFirst(await this.service.playedMatches(member)),
  );
  protected readonly cards = computed(() => safeFlatMap(this.matches.shown(), resultCard));

  protected open(match: MatchRecord): void {
    void (this.rootNavCtrl() ?? this.navigation).push('MatchdetailsPage', { match });
  }
}

/**
 * Sorts by the date of the result. Matches without a result use the date when they were created.
 */
function newestFirst(matches: readonly MatchRecord[]): MatchRecord[] {
  const stamp = ({ Result, CreatedAt }: MatchRecord) => Number(Result?.CreatedAt ?? CreatedAt) || 0;
  return [...matches].sort((one, other) => stamp(other) - stamp(one));
}

function resultCard(match: MatchRecord) {
  const teams = teamsWithResults(match.Teams ?? [], match.Result);
  return {
    match: { ...match, Teams: teams },
    day: startDay(match.MatchStartDate),
    teams: teams.map((team) => ({ ...team, names: firstNames(team) })),
  };
}

/** "Sam & Priya" */
function firstNames({ Participants }: TeamWithResult): string {
  return (Participants ?? []).map(({ User }) => User?.FirstName ?? '').join(' & ');
}
