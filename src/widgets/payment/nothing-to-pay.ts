import { Component } from '@angular/core';
import { ListStatus } from '../list-status/list-status.ts';

/**
 * Replaces a payment if the page was opened without anything to pay, or if it has since been paid.
 * Its content says where to find payments.
 */
@Component({
  selector: 'club-nothing-to-pay',
  imports: [ListStatus],
  template: `
    <main>
      <club-list-status heading="Nothing to pay" icon="card">
        <ng-content>Your sessions are on the home screen.</ng-content>
      </club-list-status>
    </main>
  `,
  styles: ':host { display: contents; }',
})
export class NothingToPay {}
