import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { PageStack } from '../../../services/navigation/page-stack.ts';
import { MatchList } from '../../../widgets/match/match-list.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** The club's matches, for who opens them by their own address. Members find them in the match tabs. */
@Component({
  selector: 'club-match',
  imports: [MatchList, PageHeader],
  template: `
    <club-page-header heading="Matches" bell="once" />
    <club-match-list [rootNavCtrl]="rootNavCtrl()" />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MatchPage {
  readonly rootNavCtrl = input<PageStack>();
}
