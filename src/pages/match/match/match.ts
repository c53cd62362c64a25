import { Component, input } from '@angular/core';
import type { PageStack } from '../../../services/navigation/page-stack.ts';
import { MatchList } from '../../../widgets/match/match-list.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** The club's matches as a page with its own link. Members usually open them in the match tabs. */
@Component({
  selector: 'club-match',
  imports: [MatchList, PageHeader],
  template: `
    <club-page-header heading="Matches" bell="once" />
    <club-match-list [rootNavCtrl]="rootNavCtrl()" />
  `,
})
export class MatchPage {
  readonly rootNavCtrl = input<PageStack>();
}
