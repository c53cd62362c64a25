import { computed, inject, linkedSignal, type Signal, signal, untracked } from '@angular/core';
import { searchMatches } from '../../club/match/match-search.ts';
import { SignedInMember, type SignedInPerson } from '../../club/member/signed-in-member.ts';
import { type LiveRead, liveRead } from '../../services/cloud/live-read.ts';
import { CommonService } from '../../services/common-service.ts';
import { lastKnown } from '../../services/web/latest-response.ts';
import type { MatchRecord } from '../../services/web/match-records.ts';
import { injectRequestOnce, type RequestTexts } from './request-once.ts';

/** A list of matches that can be searched. */
export interface ListedMatches {
  readonly response: LiveRead<readonly MatchRecord[] | undefined>;
  /** Also the matches that the search leaves out. */
  readonly all: Signal<readonly MatchRecord[]>;
  /** The search results, until the text changes or the list reloads. */
  readonly shown: Signal<readonly MatchRecord[]>;
  /** How many times the list has been requested. */
  readonly loads: Signal<number>;
  search(text: string): void;
  load(): void;
}

/**
 * The matches for one of the match lists. They load at once only if the member has opened this
 * list, which is then the `category` of `CommonService`.
 */
export function injectMatches(
  category: 'matchlist' | 'match_history',
  texts: RequestTexts,
  matchesOf: (member: SignedInPerson) => Promise<readonly MatchRecord[]>,
): ListedMatches {
  const requestOnce = injectRequestOnce();
  const person = inject(SignedInMember).person;
  const loads = signal(inject(CommonService).category() === category ? 1 : 0);
  const response = liveRead(() => {
    const member = loads() > 0 && untracked(person);
    return member ? requestOnce(texts, () => matchesOf(member)) : undefined;
  });
  const known = lastKnown(response);
  const all = computed(() => known() ?? []);
  const shown = linkedSignal(all);
  return {
    response,
    all,
    shown,
    loads,
    search: (text) => shown.set(searchMatches(text, all())),
    load: () => loads.update((count) => count + 1),
  };
}
