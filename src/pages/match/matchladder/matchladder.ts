import { Component } from '@angular/core';
import { MatchLadder } from '../../../widgets/match/match-ladder.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** The club's ladder as a page with its own link. The match tabs show it too. */
@Component({
  selector: 'club-matchladder',
  imports: [MatchLadder, PageHeader],
  template: `
    <club-page-header heading="Ladder" bell="once" />
    <club-match-ladder />
  `,
})
export class MatchladderPage {}
