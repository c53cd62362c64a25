import { Component, computed, input } from '@angular/core';
import { ListStatus } from '../list-status/list-status.ts';
import type { ListedMatches } from './listed-matches.ts';

/**
 * Goes below a list of matches, and says why it's empty. Its content shows if there are no matches
 * at all.
 */
@Component({
  selector: 'club-match-list-status',
  imports: [ListStatus],
  template: `
    <club-list-status [of]="of().response" [rows]="of().shown()" [heading]="heading()">
      @if (of().all().length) {
        Try another title or activity.
      } @else if (of().loads()) {
        <ng-content />
      } @else {
        <button type="button" class="link" (click)="of().load()">Load the matches</button>
      }
    </club-list-status>
  `,
})
export class MatchListStatus {
  readonly of = input.required<ListedMatches>();

  protected readonly heading = computed(() => {
    if (this.of().all().length) return 'No matches found';
    return this.of().loads() ? 'No matches yet' : 'Nothing loaded yet';
  });
}
