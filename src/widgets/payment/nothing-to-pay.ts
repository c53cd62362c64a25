import { ChangeDetectionStrategy, Component } from '@angular/core';
import { ListStatus } from '../list-status/list-status.ts';

/**
 * In place of a payment, on a page that was opened without dues or whose dues were paid meanwhile. Its
 * content says where to find what can be paid.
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
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NothingToPay {}
