import { ChangeDetectionStrategy, Component } from '@angular/core';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** Clubs that have it in their menu find only its title here. */
@Component({
  selector: 'club-quaterlymembership',
  imports: [PageHeader],
  template: `
    <club-page-header heading="quaterlymembership" />
    <main></main>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class QuaterlymembershipPage {}
