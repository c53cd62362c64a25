import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { concat, defer, NEVER } from 'rxjs';
import { isPublic, matchType, resultStatus } from '../../club/match/match-codes.ts';
import { mayCreateMatch } from '../../club/match/match-setup.ts';
import { MatchSetups } from '../../club/match/match-setups.ts';
import { latestFirst, startText } from '../../club/match/match-start.ts';
import { SignedInMember } from '../../club/member/signed-in-member.ts';
import { liveRead } from '../../services/cloud/live-read.ts';
import { safeFlatMap } from '../../services/lists/safe-flat-map.ts';
import { Navigation } from '../../services/navigation/navigation.ts';
import type { PageStack } from '../../services/navigation/page-stack.ts';
import type { MatchRecord } from '../../services/web/match-records.ts';
import { MatchService } from '../../services/web/match-service.ts';
import { Icon } from '../icon/icon.ts';
import { injectMatches } from './listed-matches.ts';
import { MatchListStatus } from './match-list-status.ts';
import { MatchSearch } from './match-search.ts';

/** The club's matches that the member may see, latest first. */
@Component({
  selector: 'club-match-list',
  imports: [Icon, MatchListStatus, MatchSearch],
  templateUrl: './match-list.html',
  styleUrl: './match-card.css',
})
export class MatchList {
  /** The stack that contains the tabs, if the list is in one of them. */
  readonly rootNavCtrl = input<PageStack>();

  private readonly member = inject(SignedInMember);
  private readonly navigation = inject(Navigation);
  private readonly service = inject(MatchService);
  private readonly setups = inject(MatchSetups);

  protected readonly matches = injectMatches(
    'matchlist',
    { loader: 'Fetching matches...', failure: 'Failed to fetch matches' },
    async (member) => latestFirst(await this.service.matches(member)),
  );
  protected readonly cards = computed(() => safeFlatMap(this.matches.shown(), matchCard));

  /** The club's settings for matches. They are read again whenever the matches are. */
  private readonly setup = liveRead(() => {
    const { parentClubKey } = (this.matches.loads() && this.member.person()) || {};
    return (
      parentClubKey &&
      concat(
        defer(() => this.setups.of(parentClubKey)),
        NEVER,
      )
    );
  });
  /** Stays the same if the club's settings no longer mention it. */
  protected readonly mayCreate = linkedSignal<boolean | undefined, boolean>({
    source: () => mayCreateMatch(this.setup() ?? [], this.member.user()?.IsEnable === true),
    computation: (allowed, before) => allowed ?? before?.value ?? false,
  });

  protected open(match: MatchRecord): void {
    void this.stack.push('MatchdetailsPage', { match });
  }

  protected create(): void {
    void this.stack.push('CreatematchPage');
  }

  private get stack(): Pick<PageStack, 'push'> {
    return this.rootNavCtrl() ?? this.navigation;
  }
}

function matchCard(match: MatchRecord) {
  const { Activity, Hosts } = match;
  return {
    match,
    start: startText(match.MatchStartDate),
    isPublic: isPublic(match),
    hosts: (Hosts ?? []).map(({ Name }) => Name),
    kind: [Activity?.ActivityName, matchType(match)].filter(Boolean).join(': '),
    result: resultStatus(match),
  };
}
