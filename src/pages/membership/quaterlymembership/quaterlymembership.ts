import { Component } from '@angular/core';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** An empty page, because clubs can have it in their menu. */
@Component({
  selector: 'club-quaterlymembership',
  imports: [PageHeader],
  template: `
    <club-page-header heading="Quarterly Membership" />
    <main></main>
  `,
})
export class QuaterlymembershipPage {}
