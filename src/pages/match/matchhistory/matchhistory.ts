import { Component, input } from '@angular/core';
import type { PageStack } from '../../../services/navigation/page-stack.ts';
import { MatchHistory } from '../../../widgets/match/match-history.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** The member's results as a page with its own link. The match tabs show them too. */
@Component({
  selector: 'club-matchhistory',
  imports: [MatchHistory, PageHeader],
  template: `
    <club-page-header heading="Results" bell="once" />
    <club-match-history [rootNavCtrl]="rootNavCtrl()" />
  `,
})
export class MatchhistoryPage {
  readonly rootNavCtrl = input<PageStack>();
}
