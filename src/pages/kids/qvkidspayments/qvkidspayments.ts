import { ChangeDetectionStrategy, Component } from '@angular/core';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** Holds the place of a page that clubs can name in their menus already. */
@Component({
  selector: 'club-qvkidspayments',
  imports: [PageHeader],
  template: '<club-page-header heading="qvkidspayments" /><main></main>',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class QvkidspaymentsPage {}
