import { Component, input } from '@angular/core';
import { Field } from '../field/field.ts';
import { PullToRefresh } from '../pull-to-refresh/pull-to-refresh.ts';
import type { ListedMatches } from './listed-matches.ts';

/** The search field above a list of matches. Pulling it down reloads the list. */
@Component({
  selector: 'club-match-search',
  imports: [Field, PullToRefresh],
  template: `
    <club-pull-to-refresh (refresh)="of().load()">
      <club-field
        kind="search"
        icon="search"
        label="Search by Title, Activity etc"
        autocomplete="off"
        (valueChange)="of().search($event)"
      />
    </club-pull-to-refresh>
  `,
})
export class MatchSearch {
  readonly of = input.required<ListedMatches>();
}
