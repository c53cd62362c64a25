import { Component } from '@angular/core';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** An empty page, because clubs can have it in their menu. */
@Component({
  selector: 'club-qvkidspayments',
  imports: [PageHeader],
  template: '<club-page-header heading="QV+ Payments" /><main></main>',
})
export class QvkidspaymentsPage {}
